// Where every visit to a level begins: time runs, the scene is heard, and the player's bike is
// known to the garage. The race's own states follow, as soon as no advertisement hides the start.
//
//   co_await _levelMachine.EnterAsync<LevelStates::Garage>({.Level = level, .IsShowShop = false});
//
// There is no lobby yet. Whoever asks for it gets the race of that level, so that race follows
// race.
#pragma once
#include "core/state_machine.h"
#include "core/states.h"

namespace engine {
class Ads;
}

namespace game {

class IAdsService;
class IGarageService;
class ILoadConductorService;
class IMusicService;
class IStaticDataService;

namespace LevelStates {

class Garage : public IPayloadedStateAsync<GarageConfiguration> {
 public:
  using Configuration = GarageConfiguration;

  Garage(IStaticDataService& staticData, IGarageService& garage, IMusicService& music,
         IAdsService& ads, engine::Ads& panel, ILoadConductorService& conductor)
      : _staticData(staticData),
        _garage(garage),
        _music(music),
        _ads(ads),
        _panel(panel),
        _conductor(conductor) {}

  engine::Task<> EnterAsync(Configuration configuration) override;

 private:
  IStaticDataService& _staticData;
  IGarageService& _garage;
  IMusicService& _music;
  IAdsService& _ads;
  engine::Ads& _panel;
  ILoadConductorService& _conductor;
};

/// The same, entered by the debug way of loading a level.
class GarageDebug final : public Garage {
 public:
  using Garage::Garage;
};

/// Nothing happens: a level is being left.
class Idle final : public IState {
 public:
  void Enter() override {}
};

}  // namespace LevelStates
}  // namespace game
