// The race is decided, and the bikes roll out. Their engines run on, with the throttle shut, until
// the result opens.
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

/// For whoever opens the result.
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
