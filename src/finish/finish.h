// The finish line. It decides who arrives first and how the race ends:
//
//   the player before all rivals   won
//   a rival first                  lost; on the first levels the player may still finish
//
// Then it opens the window with the result. RaceResults pays the rewards.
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
  float welcomeTime = 1.6f;  // seconds of fireworks before the result window opens
  float defeatTime = 0.7f;   // seconds in which players see who has won, before the window opens

  void Constructor(LevelStateMachine& machine, Race& race, StaticDataService& staticData,
                   RaceResults& results, IWindowService& windows);

  // --- result
  int PlayerPlace() const { return static_cast<int>(_arrivedRivals.size()) + 1; }
  /// True if a rival was first, but the player was allowed to finish. Only on the first levels.
  bool WasSoftLose() const { return _wasSoftLose; }

 protected:
  void OnUpdate() override;

 private:
  bool HasArrived(const engine::SceneObject& bike) const;
  int WayLeft() const;  // distance from the player to the finish, m
  void SeeRivals();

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
