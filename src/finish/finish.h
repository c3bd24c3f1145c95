// The finish line. It decides who arrives first and how the race ends:
//
//   the player before all rivals   won
//   a rival first                  lost; on the first levels the player rides on and loses narrowly
//
// Opens the window with the result. race_results.h pays the rewards.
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
  float welcomeTime = 1.6f;  // duration of the fireworks before the result window opens, s
  float defeatTime = 0.7f;   // time for the player to see who has won, s

  void Constructor(LevelStateMachine& machine, Race& race, StaticDataService& staticData,
                   RaceResults& results, IWindowService& windows);

  // --- result
  int PlayerPlace() const { return static_cast<int>(_arrivedRivals.size()) + 1; }
  /// True if a rival was first but the player could still finish. This happens on the first levels.
  bool WasSoftLose() const { return _wasSoftLose; }

 protected:
  void OnUpdate() override;

 private:
  bool HasPassed(const engine::SceneObject& bike) const;
  int WayLeft() const;  // m from the player to the finish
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
