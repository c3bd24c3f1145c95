// The gate at the end of a race. It watches who comes first and decides how the race ends:
//
//   the player before all rivals   won
//   a rival before him             lost; on the first levels he rides on, and it was only a nose
//
// The race set-up makes it and says what holds on this level:
//
//   gate->AllowLose();
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "finish/race_results.h"

namespace game {

class IPersistenceProgressService;
class IRaceRewardService;
class LevelStateMachine;

class IWindowService;
class Race;

class Finish : public engine::Component {
 public:
  // Set by the template.
  float welcomeTime = 1.6f;  // s that the player rolls out among the fireworks before he is paid
  float defeatTime = 0.7f;   // s that he sees who has won

  void Constructor(LevelStateMachine& machine, Race& race, IPersistenceProgressService& progress,
                   IRaceRewardService& reward, RaceResults& results, IWindowService& windows);

  // --- set by the race, before it begins
  /// A rival who comes first ends the race.
  void AllowLose() { _canLose = true; }
  /// Afterwards the player is asked for a rating.
  void BecomeRateAppRequester() { _asksForRating = true; }
  // Where the result's window does not lead.
  void WithoutGarage() { _hasGarage = false; }
  void WithoutNextRace() { _hasNextRace = false; }

  // --- how it went
  int PlayerPlace() const { return static_cast<int>(_arrivedRivals.size()) + 1; }
  /// A rival was first, and the race went on.
  bool WasSoftLose() const { return _wasSoftLose; }

 protected:
  void OnUpdate() override;

 private:
  bool HasPassed(const engine::SceneObject& bike) const;
  bool HasPlayerArrived() const;
  void SeeRivals();
  bool HasRivalWon() const;

  void PlayerArrived();
  void Lose();
  engine::Task<> ShowLoseWindow();
  engine::Task<> ShowEndGameWindow(RaceResults::Reports reports);

  LevelStateMachine* _machine = nullptr;
  Race* _race = nullptr;
  IPersistenceProgressService* _progress = nullptr;
  IRaceRewardService* _reward = nullptr;
  RaceResults* _results = nullptr;
  IWindowService* _windows = nullptr;

  std::vector<engine::Handle> _arrivedRivals;
  bool _wasSoftLose = false;
  bool _canLose = false;
  bool _asksForRating = false;
  bool _hasGarage = true;
  bool _hasNextRace = true;
};

}  // namespace game
