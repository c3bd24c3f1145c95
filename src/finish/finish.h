// The gate at the end of a race. It watches who comes first and decides how the race ends:
//
//   the player before all rivals   won
//   a rival before him             lost; on the first levels he rides on, and it was only a nose
//
// What it brings and costs is the business of race_results.h; this one shows the window.
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "finish/race_results.h"

namespace game {

class IWindowService;
class LevelStateMachine;
class Race;
class StaticDataService;

class Finish : public engine::Component {
 public:
  // Set by the template.
  float welcomeTime = 1.6f;  // s that the player rolls out among the fireworks before he is paid
  float defeatTime = 0.7f;   // s that he sees who has won

  void Constructor(LevelStateMachine& machine, Race& race, StaticDataService& staticData,
                   RaceResults& results, IWindowService& windows);

  // --- how it went
  int PlayerPlace() const { return static_cast<int>(_arrivedRivals.size()) + 1; }
  /// A rival was first, and the race went on.
  bool WasSoftLose() const { return _wasSoftLose; }

 protected:
  void OnUpdate() override;

 private:
  bool HasPassed(const engine::SceneObject& bike) const;
  int WayLeft() const;  // m, the player's
  bool HasPlayerArrived() const;
  void SeeRivals();
  bool HasRivalWon() const;

  void PlayerArrived();
  void Celebrate();
  void Lose();
  engine::Task<> ShowLoseWindow();
  engine::Task<> ShowEndGameWindow(RaceResults::Reports reports);

  LevelStateMachine* _machine = nullptr;
  Race* _race = nullptr;
  StaticDataService* _staticData = nullptr;
  RaceResults* _results = nullptr;
  IWindowService* _windows = nullptr;

  std::vector<engine::Handle> _arrivedRivals;
  bool _wasSoftLose = false;
};

}  // namespace game
