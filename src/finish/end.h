// The race is decided: the bikes roll out, and the money for the player's place is put to what he
// earned on the way. Entered with his place.
#pragma once
#include "core/state_machine.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class IGameService;
class IPersistenceProgressService;
class IPriceService;
class IRaceRewardService;
class ITrafficFactory;
class Race;

namespace LevelStates {

class End final : public IPayloadedState<int> {
 public:
  End(IGameService& game, Race& race, IRaceRewardService& reward, IPriceService& prices,
      ITrafficFactory& traffic, IPersistenceProgressService& progress)
      : _game(game),
        _race(race),
        _reward(reward),
        _prices(prices),
        _traffic(traffic),
        _progress(progress) {}

  void Enter(int place) override;

 private:
  IGameService& _game;
  Race& _race;
  IRaceRewardService& _reward;
  IPriceService& _prices;
  ITrafficFactory& _traffic;
  IPersistenceProgressService& _progress;
};

}  // namespace LevelStates
}  // namespace game
