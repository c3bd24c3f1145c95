// Runs a knockout race. At each gate, the last rider to arrive is out. Whoever is left after the
// last gate wins. There is no time limit.
#pragma once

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

  /// Returns the number of riders left, including the player.
  int RacersLeft() const { return static_cast<int>(_racers.size()); }
  /// Returns the player's place among the remaining riders.
  int Place() const;
  /// Returns the metres to the next gate.
  float DistanceToGate() const;

  engine::Event<> PlayerTakeGate;
  /// Sent when a rival is out, before the bike disappears.
  engine::Event<engine::Ref<engine::SceneObject>> KnockedOut;

 protected:
  void OnUpdate() override;

 private:
  using Bike = engine::Ref<engine::SceneObject>;
  engine::Task<> PutUp(int number);
  float GateAt(int number) const;
  bool HasPassed(const Bike& bike) const;
  void UpdatePassed();
  void KnockOutLast();

  Run* _run = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  RunClock* _clock = nullptr;
  game::legacy::UISound* _sound = nullptr;

  float _start = 0;  // z at which the race starts, m
  int _gates = 0;
  int _gate = 0;  // index of the next gate, from 0
  // Bikes that have passed the current gate come first, in the order of arrival.
  std::vector<Bike> _racers;
  size_t _passed = 0;  // number of bikes that have passed the current gate
};

}  // namespace classic
