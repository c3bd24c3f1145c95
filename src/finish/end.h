// The race is decided: the bikes roll out, and the money for the player's place is put to what he
// earned on the way. Entered with his place.
#pragma once
#include "core/state_machine.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class IGameFactory;
class IGameService;
class IPersistenceProgressService;
class IPriceService;
class IRaceRewardService;
class ITrafficFactory;

namespace LevelStates {

class End final : public IPayloadedState<int> {
 public:
  End(IGameService& game, IGameFactory& factory, IRaceRewardService& reward,
      IPersistenceProgressService& progress, IPriceService& prices, ITrafficFactory& traffic)
      : _game(game),
        _factory(factory),
        _reward(reward),
        _progress(progress),
        _prices(prices),
        _traffic(traffic) {}

  void Enter(int place) override;

 private:
  IGameService& _game;
  IGameFactory& _factory;
  IRaceRewardService& _reward;
  IPersistenceProgressService& _progress;
  IPriceService& _prices;
  ITrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace game
