// The heist mode: several stages in a row with one safe of gems. Gems lost on the way stay lost.
// The gems left are paid at the last finish. Going back to the menu abandons the heist.
#pragma once
#include <optional>

#include "classic/levels/level_manager.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class AdServingZelq;
class Archive;
class LevelBook;

/// What happened in a heist so far, for the analytics.
struct HeistAnalytic {
  int StageDeath = 0;    // number of falls in this stage
  int TotalDeath = 0;    // number of falls in the whole heist
  int Ads = 0;           // number of videos watched in this stage
  double StartTime = 0;  // game time at which the heist began, s

  void ClearAll() { *this = {}; }
  void ClearStage() { StageDeath = Ads = 0; }
  void AddDeath() {
    ++StageDeath;
    ++TotalDeath;
  }
};

class HeistManager final : public LevelManager {
 public:
  HeistManager(PlayedLevel& played, const LevelBook& book, Archive& archive, AdServingZelq& ads,
               game::legacy::FirebaseParameters& parameters);

  void Enter() override;
  Accident GetLevel() override;
  void PreRunInstalls() override;
  bool HasNextStage() const override { return CurrentStage > 0; }
  void Won(const Accident& level, bool isPerfect) override;

  /// Returns the number of finished heists.
  int Progress() const;
  void SetProgress(int progress) override;

  int CurrentStage = 0;
  int TotalStage() const;
  bool IsLastStage() const { return CurrentStage + 1 >= TotalStage(); }
  /// The number of gems left in the safe after the last ride. Empty before the first ride of a
  /// heist, because the safe is still full.
  std::optional<int> SavedGems;
  HeistAnalytic Analytic;

 private:
  static constexpr const char* ProgressKey = "StageProgress";

  void BeginAnew();
  const std::vector<Accident>& Stages() const;

  Archive& _archive;
  const game::legacy::FirebaseParameters& _parameters;
  std::vector<std::vector<Accident>> _heists;
};

}  // namespace classic
