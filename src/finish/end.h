// The race is decided, and the bikes roll out.
#pragma once
#include "core/state_machine.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class IGameService;
class ITrafficFactory;
class Race;

namespace LevelStates {

class End final : public IState {
 public:
  End(IGameService& game, Race& race, ITrafficFactory& traffic)
      : _game(game), _race(race), _traffic(traffic) {}

  void Enter() override;

 private:
  IGameService& _game;
  Race& _race;
  ITrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
