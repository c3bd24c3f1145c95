// Builds one run of a level: the player's bike on the start line, his rivals beside him, a rider on
// each. The level's scene and its spawner of traffic must stand.
//
//   const auto bike = co_await _runs.Run(level, true);
#pragma once
#include "content/game_factory.h"

namespace bike {
class IBikeFactory;
}
namespace core {
class ILevelDescriptionService;
class IPersistenceProgressService;
struct ClotheSet;
struct ItemsPack;
}  // namespace core
namespace economy {
class IGarageService;
}
namespace modes {
class IMatchMakingService;
}
namespace world {
class ILevelRoadService;
}

namespace flow {

/// So far from the line every bike keeps its lane after a duel, m.
inline constexpr float KeepLineDistance = 200;
/// Paint on the road that shows how far that is.
inline constexpr const char* StartMarksAddress = "StartMarks";

class IRunLevelService {
 public:
  virtual ~IRunLevelService() = default;

  /// Yields the player's bike. His rivals are those that were drawn for this level in the lobby.
  virtual core::IGameFactory::Making Run(int level, bool withOpponents) = 0;
  /// A bike for one of them: one that the player could ride himself.
  virtual engine::Task<core::MotoTypeId> GetRandomRivalMoto() = 0;
};

class RunLevelService final : public IRunLevelService {
 public:
  static constexpr int MostRivals = 3;  // there is no place on the line for more

  RunLevelService(core::IGameFactory& factory, bike::IBikeFactory& bikes,
                  core::IPersistenceProgressService& progress, core::IStaticDataService& staticData,
                  core::ILevelDescriptionService& levels, modes::IMatchMakingService& matchMaking,
                  economy::IGarageService& garage, world::ILevelRoadService& road,
                  engine::World& world)
      : _factory(factory),
        _bikes(bikes),
        _progress(progress),
        _staticData(staticData),
        _levels(levels),
        _matchMaking(matchMaking),
        _garage(garage),
        _road(road),
        _world(world) {}

  core::IGameFactory::Making Run(int level, bool withOpponents) override;
  engine::Task<core::MotoTypeId> GetRandomRivalMoto() override;

 private:
  using Object = core::IGameFactory::Object;

  /// Who came straight from the race before has the wrong ones, or none.
  engine::Task<> DrawRivals(int level);
  engine::Vector3 StartPosition(int level) const;
  /// Those of the last race go.
  engine::Task<> PaintStart(engine::Vector3 start, bool isDuel);
  engine::Task<Object> CreatePlayer(int level, engine::Vector3 position);
  engine::Task<> CreateRival(int level, core::MotoTypeId type, engine::Vector3 position);
  core::ClotheSet GetRivalClotheSet(const core::ItemsPack& pack) const;
  core::HelmetTypeId GetRivalHelmet(const core::ItemsPack& pack);

  core::IGameFactory& _factory;
  bike::IBikeFactory& _bikes;
  core::IPersistenceProgressService& _progress;
  core::IStaticDataService& _staticData;
  core::ILevelDescriptionService& _levels;
  modes::IMatchMakingService& _matchMaking;
  economy::IGarageService& _garage;
  world::ILevelRoadService& _road;
  engine::World& _world;
  Object _startMarks;
  int _firstHelmet = 0;  // of this race's rivals
};

}  // namespace flow
