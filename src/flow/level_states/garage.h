// Where every visit to a level begins: time runs, the scene is heard, and the player's bike is
// known to the garage. The race's own states follow.
//
//   co_await _levelMachine.EnterAsync<LevelStates::Garage>({.Level = level, .IsShowShop = false});
//
// There is no lobby yet. Whoever asks for it gets the race of that level, so that race follows
// race.
#pragma once
#include "core/state_machine/state_machine.h"

namespace ads_analytics {
class IAdsService;
}
namespace core {
class IGameFactory;
class ILevelDescriptionService;
class IPersistenceProgressService;
class IStaticDataService;
}  // namespace core
namespace economy {
class IGarageService;
}
namespace presentation {
class IMusicService;
}

namespace flow {

class ILoadConductorService;
class IRunLevelService;

namespace LevelStates {

struct GarageConfiguration {
  int Level = 0;
  bool IsShowShop = true;  // the lobby, not only what every race needs
};

class Garage : public core::IPayloadedStateAsync<GarageConfiguration> {
 public:
  using Configuration = GarageConfiguration;

  Garage(core::IStaticDataService& staticData, economy::IGarageService& garage,
         presentation::IMusicService& music, ads_analytics::IAdsService& ads,
         core::ILevelDescriptionService& levels, core::IPersistenceProgressService& progress,
         core::IGameFactory& factory, IRunLevelService& runs, ILoadConductorService& conductor)
      : _staticData(staticData),
        _garage(garage),
        _music(music),
        _ads(ads),
        _levels(levels),
        _progress(progress),
        _factory(factory),
        _runs(runs),
        _conductor(conductor) {}

  engine::Task<> EnterAsync(Configuration configuration) override;

 private:
  engine::Task<> DrawRivals(int level);

  core::IStaticDataService& _staticData;
  economy::IGarageService& _garage;
  presentation::IMusicService& _music;
  ads_analytics::IAdsService& _ads;
  core::ILevelDescriptionService& _levels;
  core::IPersistenceProgressService& _progress;
  core::IGameFactory& _factory;
  IRunLevelService& _runs;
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
