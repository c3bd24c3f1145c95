// The state of a level after the race is decided. The bikes roll to a stop. Players hear the
// engines until the result window opens.
#pragma once
#include "core/state_machine.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class GameService;
class Race;
struct RaceState;
class TrafficFactory;

namespace LevelStates {

/// Switches off the sound of all engines and of the cars that the player passes. Called when the
/// result window opens.
void SilenceEngines(const RaceState& race);

class End final : public IState {
 public:
  End(GameService& game, Race& race, TrafficFactory& traffic)
      : _game(game), _race(race), _traffic(traffic) {}

  void Enter() override;

 private:
  GameService& _game;
  Race& _race;
  TrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
