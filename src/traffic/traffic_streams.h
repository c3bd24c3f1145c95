// The streams of cars on a level's road, one for each direction. The race loop asks each stream
// once a frame to place a car.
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

/// Changes the traffic from now on. Can close a side for a while, so that no cars appear on it.
struct TrafficToggle {
  bool left = true, right = true;  // false if the lanes on this side are closed
  // A closed side of the road opens again when each stream has left out this many cars there.
  int cars = 0;
  float density = 1;  // with 0.5, there are half as many cars as usual; with 0, none
  float speed = 1;    // with 0.5, the cars drive half as fast as usual

  /// Restores the level's usual traffic.
  void SetOne() { density = speed = 1; }
  /// Leaves only one car in twenty on the road.
  void RedudeSpawnRateCoefficient() { density /= 20; }
  void SetZero() { density = 0; }
};

class ITraffic {
 public:
  virtual ~ITraffic() = default;

  /// Makes the first cars before the race begins, to save time later.
  virtual engine::Task<> Initialize() = 0;
  /// True if there is a next car, and the place where it must appear is free.
  virtual bool CanSpawn() = 0;
  /// Starts to place the next car.
  virtual void Spawn() = 0;
  virtual bool IsSpawning() const = 0;
  /// Makes the next car appear 10 m farther ahead if its place is before the z `limit`.
  virtual void AddOffset(int limit) = 0;
  /// Returns the car that was placed last. Returns none if it is no longer on the road, or if no
  /// car was placed yet.
  virtual engine::Ref<engine::SceneObject> LastSpawnedCar() const = 0;
};

using TrafficStreams = std::vector<std::shared_ptr<ITraffic>>;

/// Direction of all cars. Normal: as the level says. Highway: with the player. WrongWay: toward the
/// player.
enum class TrafficMode { Normal, Highway, WrongWay };

class TrafficFactory {
 public:
  TrafficFactory(Race& race, WorldLoop& loop, legacy::FirebaseParameters& parameters);

  /// Lets testers change the direction of all cars. Applies to all levels, from the next race on.
  TrafficMode DebugTrafficMode = TrafficMode::Normal;

  /// Replaces the streams of cars with those of this level. The level's CarEnemySpawner must
  /// already exist.
  const TrafficStreams& Create(const ScriptableAccident& level);
  /// Returns the streams of cars of the current race.
  const TrafficStreams& Traffic() const { return _traffic; }
  /// Clears the road around the player after a crash, and places new cars ahead.
  void ClearAfterRevive();
  /// Changes the number, sides or speed of the cars. Does not remove cars that are on the road.
  void Toggle(const TrafficToggle& toggle);
  /// Stops cars from changing lanes or joining the road after the finish, while the bikes roll out.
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
