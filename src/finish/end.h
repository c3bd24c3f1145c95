// The race is decided, and the bikes roll out.
#pragma once
#include "core/state_machine.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class GameService;
class Race;
class TrafficFactory;

namespace LevelStates {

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
