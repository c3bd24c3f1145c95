// The streams of cars on a level's road: one a direction. A stream never decides by itself when to
// place a car; the race loop asks every stream once a frame.
#pragma once
#include <memory>
#include <vector>

#include "engine/async/task.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class CarEnemySpawner;
class Race;
class TrafficStream;
class WorldLoop;
struct ScriptableAccident;
struct TrafficSettings;

namespace legacy {
struct FirebaseParameters;
}

/// What drives on the road from now on. It may close a side for a while: the places of its cars
/// stay empty.
struct TrafficToggle {
  bool left = true, right = true;  // false: closed
  int cars = 0;                    // so many of each stream are left out; then both are open again
  float density = 1;               // times as many cars; 0: none
  float speed = 1;                 // times as fast

  /// As the level wants it.
  void SetOne() { density = speed = 1; }
  /// Hardly anybody.
  void RedudeSpawnRateCoefficient() { density /= 20; }
  void SetZero() { density = 0; }
};

class ITraffic {
 public:
  virtual ~ITraffic() = default;

  /// Makes the first cars ahead of time; done before the race begins.
  virtual engine::Task<> Initialize() = 0;
  /// There is a next car, and its place is free.
  virtual bool CanSpawn() = 0;
  /// Begins to place the next car.
  virtual void Spawn() = 0;
  virtual bool IsSpawning() const = 0;
  /// The next place moves 10 m on if it lies before `limit` (m along the road).
  virtual void AddOffset(int limit) = 0;
  /// None before the first one.
  virtual engine::Ref<engine::SceneObject> LastSpawnedCar() const = 0;
};

using TrafficStreams = std::vector<std::shared_ptr<ITraffic>>;

/// Which way the cars drive: as the level says, all with the player, or all toward him.
enum class TrafficMode { Normal, Highway, WrongWay };

class TrafficFactory {
 public:
  TrafficFactory(Race& race, WorldLoop& loop, legacy::FirebaseParameters& parameters);

  /// For testers: so it is on all levels, from the next race on.
  TrafficMode DebugTrafficMode = TrafficMode::Normal;

  /// The streams of this level, by its kind of traffic. They replace the last ones. The level's
  /// spawner must stand: CreateEnemySpawner of the game factory.
  const TrafficStreams& Create(const ScriptableAccident& level);
  /// Those of the present race.
  const TrafficStreams& Traffic() const { return _traffic; }
  /// The player is back on the road after a crash, at his new place: nothing stands near him or
  /// comes from behind, and the streams begin anew ahead of him.
  void ClearAfterRevive();
  /// From the next car of each stream on.
  void Toggle(const TrafficToggle& toggle);
  /// The race is decided: nobody changes lanes before the bikes that roll out, or joins the road.
  void KeepLanes();

 private:
  engine::Ref<CarEnemySpawner> Spawner() const;
  static std::shared_ptr<TrafficStream> OtherCarriageway(engine::Ref<CarEnemySpawner> spawner,
                                                         const ScriptableAccident& level,
                                                         const TrafficSettings& pattern);

  Race& _race;
  const legacy::FirebaseParameters& _parameters;
  TrafficStreams _traffic;
};

}  // namespace game
