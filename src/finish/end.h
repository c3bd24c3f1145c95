// The race is decided: the bikes roll out, and the money for the player's place is put to what he
// earned on the way. Entered with his place.
#pragma once
#include "core/state_machine.h"
#include "engine/scene/ref.h"

namespace core {
class IGameFactory;
class IPersistenceProgressService;
}  // namespace core
namespace economy {
class IPriceService;
class IRaceRewardService;
}  // namespace economy
namespace engine {
class SceneObject;
}
namespace traffic {
class ITrafficFactory;
}

namespace flow {

class IGameService;

namespace LevelStates {

class End final : public core::IPayloadedState<int> {
 public:
  End(IGameService& game, core::IGameFactory& factory, economy::IRaceRewardService& reward,
      core::IPersistenceProgressService& progress, economy::IPriceService& prices,
      traffic::ITrafficFactory& traffic)
      : _game(game),
        _factory(factory),
        _reward(reward),
        _progress(progress),
        _prices(prices),
        _traffic(traffic) {}

  void Enter(int place) override;

 private:
  IGameService& _game;
  core::IGameFactory& _factory;
  economy::IRaceRewardService& _reward;
  core::IPersistenceProgressService& _progress;
  economy::IPriceService& _prices;
  traffic::ITrafficFactory& _traffic;
};

}  // namespace LevelStates
}  // namespace flow
