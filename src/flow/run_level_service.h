// Builds one run of a level: the player's bike on the start line, his rivals beside him, a rider on
// each. The level's scene and its spawner of traffic must stand.
//
//   const auto bike = co_await _runs.Run(level, true);
#pragma once
#include "content/game_factory.h"

namespace game {

class IBikeFactory;
class IGarageService;
class ILevelDescriptionService;
class ILevelRoadService;
class IMatchMakingService;
class IPersistenceProgressService;
struct ClotheSet;
struct ItemsPack;

/// So far from the line every bike keeps its lane after a duel, m.
inline constexpr float KeepLineDistance = 200;
/// Paint on the road that shows how far that is.
inline constexpr const char* StartMarksAddress = "StartMarks";

class IRunLevelService {
 public:
  virtual ~IRunLevelService() = default;

  /// Yields the player's bike. His rivals are those that were drawn for this level in the lobby.
  virtual IGameFactory::Making Run(int level, bool withOpponents) = 0;
  /// Where the player's bike begins, and where it waits in the lobby.
  virtual engine::Vector3 StartPosition(int level) const = 0;
  /// New rivals for this level's next race; their bikes are fetched.
  virtual engine::Task<> DrawRivals(int level) = 0;
  /// A bike for one of them: one that the player could ride himself.
  virtual engine::Task<MotoTypeId> GetRandomRivalMoto() = 0;
};

class RunLevelService final : public IRunLevelService {
 public:
  static constexpr int MostRivals = 3;  // there is no place on the line for more

  RunLevelService(IGameFactory& factory, IBikeFactory& bikes, IPersistenceProgressService& progress,
                  IStaticDataService& staticData, ILevelDescriptionService& levels,
                  IMatchMakingService& matchMaking, IGarageService& garage, ILevelRoadService& road,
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

  IGameFactory::Making Run(int level, bool withOpponents) override;
  engine::Vector3 StartPosition(int level) const override;
  engine::Task<> DrawRivals(int level) override;
  engine::Task<MotoTypeId> GetRandomRivalMoto() override;

 private:
  using Object = IGameFactory::Object;

  size_t RivalCount(int level) const;
  /// Those of the last race go.
  engine::Task<> PaintStart(engine::Vector3 start, bool isDuel);
  engine::Task<Object> CreatePlayer(int level, engine::Vector3 position);
  engine::Task<> CreateRival(int level, MotoTypeId type, engine::Vector3 position);
  ClotheSet GetRivalClotheSet(const ItemsPack& pack);
  bool HasHair(int level);
  HelmetTypeId GetRivalHelmet(const ItemsPack& pack);

  IGameFactory& _factory;
  IBikeFactory& _bikes;
  IPersistenceProgressService& _progress;
  IStaticDataService& _staticData;
  ILevelDescriptionService& _levels;
  IMatchMakingService& _matchMaking;
  IGarageService& _garage;
  ILevelRoadService& _road;
  engine::World& _world;
  Object _startMarks;
  int _firstLook = 0;  // of this race's rivals: helmets and hair go on from there
  ClothTypeID _lastTop = ClothTypeID::Nothing;
};

}  // namespace game
