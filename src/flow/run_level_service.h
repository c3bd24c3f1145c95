// Creates the bikes of a race, each with a rider. The player's bike stands on the start line, and
// the rivals' bikes beside it. Needs the level's scene and its traffic spawner.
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

/// After a duel, no bike may change lane until it has ridden this far from the start line, m.
inline constexpr float KeepLineDistance = 200;
/// Address of the template for the marks on the road. The last mark shows where bikes may change
/// lane again.
inline constexpr const char* StartMarksAddress = "StartMarks";

class RunLevelService {
 public:
  static constexpr int MostRivals = 3;  // the start line has no room for more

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

  /// Creates all bikes and returns the player's bike. The rivals are the ones that PickRivals
  /// chose.
  GameFactory::Making Run(int level, bool withOpponents);
  /// Returns the start position of the player's bike. In the lobby the bike stands a little farther
  /// ahead.
  engine::Vector3 StartPosition(int level) const;
  /// Picks random rivals for the level's next race and loads their bikes.
  engine::Task<> PickRivals(int level);

 private:
  using Object = GameFactory::Object;

  size_t RivalCount(int level) const;
  MotoTypeId GetRandomRivalMoto(size_t riders) const;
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
  int _firstLook = 0;  // random number that decides the rivals' helmets and hair in this race
  ClothTypeID _lastTop = ClothTypeID::Nothing;
};

}  // namespace game
