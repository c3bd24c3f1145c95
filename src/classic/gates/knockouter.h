// A knockout: at each numbered gate the last one is out, and whoever rides on after the last gate
// has won.
#pragma once
#include <vector>

#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class IGameFactory;
class ILevelRoadService;
class Race;
}  // namespace game

namespace classic {

class PlayedLevel;
class Run;

class Knockouter final : public engine::Component, public IRunPart {
 public:
  void Constructor(Run& run, game::Race& race, PlayedLevel& played, game::IGameFactory& factory,
                   game::ILevelRoadService& road);

  void Begin() override;

  // --- for whoever shows it
  /// Who still rides, the player too.
  int RacersLeft() const { return static_cast<int>(_racers.size()); }
  /// The player's, among them.
  int Place() const;
  int GatesTaken() const { return _gate; }
  /// m to the gate that comes next.
  float DistanceToGate() const;

  engine::Event<> PlayerTakeGate;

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
  game::IGameFactory* _factory = nullptr;
  game::ILevelRoadService* _road = nullptr;

  float _start = 0;  // m along the road
  int _gates = 0;
  int _gate = 0;  // the one that is ridden to, counted from 0
  std::vector<Bike> _racers;
  std::vector<Bike> _passed;  // the gate, in this order
};

}  // namespace classic
