// Where every visit to a level begins: time runs, the scene is heard, and the player's bike is
// known to the garage. The race's own states follow, as soon as no advertisement hides the start.
//
//   co_await _levelMachine.EnterAsync<LevelStates::Garage>({.Level = level, .IsShowShop = false});
//
// There is no lobby yet. Whoever asks for it gets the race of that level, so that race follows
// race.
#pragma once
#include "core/state_machine.h"

namespace ads_analytics {
class IAdsService;
}
namespace core {
class IStaticDataService;
}
namespace economy {
class IGarageService;
}
namespace engine {
class Ads;
}
namespace presentation {
class IMusicService;
}

namespace flow {

class ILoadConductorService;

namespace LevelStates {

struct GarageConfiguration {
  int Level = 0;
  bool IsShowShop = true;  // the lobby, not only what every race needs
};

class Garage : public core::IPayloadedStateAsync<GarageConfiguration> {
 public:
  using Configuration = GarageConfiguration;

  Garage(core::IStaticDataService& staticData, economy::IGarageService& garage,
         presentation::IMusicService& music, ads_analytics::IAdsService& ads, engine::Ads& panel,
         ILoadConductorService& conductor)
      : _staticData(staticData),
        _garage(garage),
        _music(music),
        _ads(ads),
        _panel(panel),
        _conductor(conductor) {}

  engine::Task<> EnterAsync(Configuration configuration) override;

 private:
  core::IStaticDataService& _staticData;
  economy::IGarageService& _garage;
  presentation::IMusicService& _music;
  ads_analytics::IAdsService& _ads;
  engine::Ads& _panel;
  ILoadConductorService& _conductor;
};

/// The same, entered by the debug way of loading a level.
class GarageDebug final : public Garage {
 public:
  using Garage::Garage;
};

/// Nothing happens: a level is being left.
class Idle final : public core::IState {
 public:
  void Enter() override {}
};

}  // namespace LevelStates
}  // namespace flow
