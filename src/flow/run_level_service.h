// Builds one run of a level: the player's bike on the start line, his rivals beside him, a rider on
// each. The level's scene and its spawner of traffic must stand.
//
//   const auto bike = co_await _runs.Run(level, true);
#pragma once
#include "content/game_factory.h"

namespace game {

class GarageService;
class BikeFactory;
class IMatchMakingService;
class LevelDescriptionService;
class LevelRoadService;
class PersistenceProgressService;
class Race;
struct ClotheSet;
struct ItemsPack;

/// So far from the line every bike keeps its lane after a duel, m.
inline constexpr float KeepLineDistance = 200;
/// Paint on the road that shows how far that is.
inline constexpr const char* StartMarksAddress = "StartMarks";

class RunLevelService {
 public:
  static constexpr int MostRivals = 3;  // there is no place on the line for more

  RunLevelService(GameFactory& factory, Race& race, BikeFactory& bikes,
                  PersistenceProgressService& progress, StaticDataService& staticData,
                  LevelDescriptionService& levels, IMatchMakingService& matchMaking,
                  GarageService& garage, LevelRoadService& road, engine::World& world)
      : _factory(factory),
        _race(race),
        _bikes(bikes),
        _progress(progress),
        _staticData(staticData),
        _levels(levels),
        _matchMaking(matchMaking),
        _garage(garage),
        _road(road),
        _world(world) {}

  /// Yields the player's bike. His rivals are those that were drawn for this level in the lobby.
  GameFactory::Making Run(int level, bool withOpponents);
  /// Where the player's bike begins, and where it waits in the lobby.
  engine::Vector3 StartPosition(int level) const;
  /// New rivals for this level's next race; their bikes are fetched.
  engine::Task<> DrawRivals(int level);
  /// A bike for one of them: one that the player could ride himself. `riders`: he and all rivals.
  engine::Task<MotoTypeId> GetRandomRivalMoto(size_t riders);

 private:
  using Object = GameFactory::Object;

  size_t RivalCount(int level) const;
  engine::Task<> PaintStart(engine::Vector3 start, bool isDuel);
  engine::Task<Object> CreatePlayer(int level, engine::Vector3 position);
  engine::Task<> CreateRival(int level, MotoTypeId type, engine::Vector3 position);
  ClotheSet GetRivalClotheSet(const ItemsPack& pack);
  bool HasHair(int level);
  HelmetTypeId GetRivalHelmet(const ItemsPack& pack);

  GameFactory& _factory;
  Race& _race;
  BikeFactory& _bikes;
  PersistenceProgressService& _progress;
  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  IMatchMakingService& _matchMaking;
  GarageService& _garage;
  LevelRoadService& _road;
  engine::World& _world;
  int _firstLook = 0;  // of this race's rivals: helmets and hair go on from there
  ClothTypeID _lastTop = ClothTypeID::Nothing;
};

}  // namespace game
