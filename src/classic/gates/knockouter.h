// A knockout: at each numbered gate the last one is out, and whoever rides on after the last gate
// has won. Its gates are those of the clock, which never runs out here.
#pragma once
#include <vector>

#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class GameFactory;
class LevelRoadService;
class Race;
namespace legacy {
class UISound;
}
}  // namespace game

namespace classic {

class PlayedLevel;
class Run;
class RunClock;

class Knockouter final : public engine::Component, public IRunPart {
 public:
  void Constructor(Run& run, game::Race& race, PlayedLevel& played, game::GameFactory& factory,
                   game::LevelRoadService& road, RunClock& clock, game::legacy::UISound& sound);

  void Begin() override;

  // --- for whoever shows it
  /// Who still rides, the player too.
  int RacersLeft() const { return static_cast<int>(_racers.size()); }
  /// The player's, among them.
  int Place() const;
  /// m to the gate that comes next.
  float DistanceToGate() const;

  engine::Event<> PlayerTakeGate;
  engine::Event<engine::Ref<engine::SceneObject>> KnockedOut;  // a rival, before he goes

 protected:
  void OnUpdate() override;

 private:
  using Bike = engine::Ref<engine::SceneObject>;
  engine::Task<> PutUp(int number);
  float GateAt(int number) const;
  bool HasPassed(const Bike& bike) const;
  void SeeWhoPasses();
  void KnockOutLast();

  Run* _run = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  RunClock* _clock = nullptr;
  game::legacy::UISound* _sound = nullptr;

  float _start = 0;  // m along the road
  int _gates = 0;
  int _gate = 0;  // the one that is ridden to, counted from 0
  std::vector<Bike> _racers;
  std::vector<Bike> _passed;  // the gate, in this order
};

}  // namespace classic
