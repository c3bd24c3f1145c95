// The heist: several stages in a row with one safe. What it loses on the way stays lost; only the
// last gate pays what is left. Whoever goes back to the menu gives it up.
#pragma once
#include <optional>

#include "classic/levels/level_book.h"
#include "classic/levels/level_manager.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class AdServingZelq;
class Archive;

/// What happens on the way, over all stages and all tries.
struct HeistAnalytic {
  int StageDeath = 0, TotalDeath = 0;  // falls
  int Ads = 0;                         // videos watched in this stage
  double StartTime = 0;                // s of the game

  void ClearAll() { *this = {}; }
  void ClearStage() { StageDeath = Ads = 0; }
  void AddDeath() {
    ++StageDeath;
    ++TotalDeath;
  }
};

class HeistManager final : public LevelManager {
 public:
  HeistManager(PlayedLevel& played, const LevelBook& book, engine::Resources& resources,
               Archive& archive, AdServingZelq& ads, game::legacy::FirebaseParameters& parameters);

  void Enter() override;
  Accident GetLevel() override;
  void PreRunInstalls() override;
  bool LeadsOn() const override { return CurrentStage > 0; }
  void Won(const Accident& level, bool isPerfect) override;

  /// Heists that were brought home.
  int Progress() const;

  int CurrentStage = 0;
  int TotalStage() const;
  bool IsLastStage() const { return CurrentStage + 1 >= TotalStage(); }
  /// Left in the safe; none before the first stage.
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
