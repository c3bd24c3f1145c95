// Decides where a car drives, and how fast: along the road, into a parking place, or over a slip
// road. A car that physics moves, for example after a hit, no longer follows the route.
#pragma once
#include "data/driving_static_data.h"
#include "road/road_plan.h"
#include "traffic/road_follower.h"
#include "traffic/traffic_car.h"

namespace engine {
class Transform;
}

namespace game {

struct SlipRoad;

/// A parking place, and how a car gets there.
struct ParkingPlace {
  engine::Vector3 place{0, 0, 0};  // where the car parks, m; y is the height above the road
  float straight = 6;              // length of the straight path before the parking place, m
  bool isInLane = false;  // true if the car stops in its own lane, with its hazard lights on

  /// Returns how many metres before the parking place a car at x = `line` begins to steer.
  float Beginning(float line) const {
    return straight + CarEnemyTrigger::SteeringWay(place.x - line);
  }
};

class CarRoute {
 public:
  explicit CarRoute(const engine::Transform& car) : _car(car) {}

  const PaceSettings* settings = nullptr;
  /// Stretches where cars move aside, for example at road works. Only for cars that drive in the
  /// direction `detoured`. Set by the spawner.
  const std::vector<LaneShift>* detours = nullptr;
  Direction detoured = Direction::Forward;

  // --- along the road
  /// Starts the route at `position`. `speed` is the speed on a free road, m/s. Returns false if
  /// there is no road.
  bool Begin(const LevelRoadService& road, engine::Vector3 position, Direction direction,
             float speed, Axles axles);
  /// Drives for one physics step, no faster than `safeSpeed`. Returns false if the road has ended.
  bool Drive(float safeSpeed);
  /// Returns the present position and rotation of the car.
  engine::Pose GetPose() const { return _rails.GetPose(); }
  void LeaveRails() { _isOnRails = false; }
  /// Moves the route back when a new lap begins (see WorldLoop). Returns false if the car is on a
  /// slip road or a side street. The car must then be removed.
  bool MoveBack(float distance);

  bool IsOnRails() const { return _isOnRails; }
  Direction MoveDirection() const { return _direction; }
  float Speed() const { return _speed; }          // present speed, m/s
  float FreeSpeed() const { return _freeSpeed; }  // speed on a free road, m/s
  bool IsBraking() const { return _isBraking; }
  /// Returns the distance to `z`, m. Positive if `z` is ahead of the driver.
  float DistanceTo(float z) const;
  /// Returns the distance needed to slow down from one speed to another, m.
  float BrakingDistance(float from, float to) const {
    return (from * from - to * to) / (2 * settings->braking);
  }
  /// Returns the highest speed at which the car can still slow down to `to` within `distance`
  /// metres.
  float SpeedToSlowDown(float distance, float to) const {
    return std::sqrt(to * to + 2 * settings->braking * distance);
  }
  /// Returns the x that the car keeps on a free road.
  float Line() const { return _rails.Line(); }
  void ChangeLine(float x) { _rails.ChangeLine(x); }
  /// Returns the x at which a car passes `z` if it usually drives at `x`. It differs from `x` at
  /// road works, for example.
  float LineAt(float z, float x) const;
  /// Returns the next closed lane for which the car moves aside. Returns null if there is none.
  const LaneShift* NextDetour() const;
  /// Moves the car to `x` at once, without a gradual lane change.
  void StayOn(float x) { _rails.StayOn(x); }
  /// Returns how far the car will move to the right within the next `distance` metres, m.
  float ShiftAhead(float distance) const { return _rails.ShiftAhead(distance); }

  // --- into a parking place
  /// Drives to the parking place and stays there.
  void ParkAt(const ParkingPlace& place);
  bool IsParked() const { return _isParked; }
  /// Returns the distance needed to stop gently, m.
  float ParkingDistance() const { return _speed * _speed / (2 * settings->brakingToPark); }
  /// True if the car parks on a deck above the road.
  bool IsOnDeck() const;

  // --- over a slip road
  /// Leaves the road over the slip road. Slows down in the corner.
  void TakeSlipRoad(const SlipRoad& slipRoad);
  /// Starts the car on a slip road or side street, `distance` metres from its start. The car waits
  /// at the end until there is room on the main road. `waiting` is the number of cars ahead of it
  /// in a side street.
  void JoinFrom(const SlipRoad& slipRoad, float distance, int waiting);
  bool IsOnSlipRoad() const { return _slipRoad; }
  bool IsJoining() const { return _isJoining; }
  /// True if the car turns into the road from a side street. Such a car starts slowly.
  bool IsTurningIn() const;
  /// True if the car started on a slip road or in a side street. It stays true after the car has
  /// joined the main road.
  bool HasJoined() const { return _hasJoined; }
  /// True if `other` is ahead in the same side street and has not left the street yet.
  bool WaitsBehind(const CarRoute& other) const;
  /// Returns how many metres this car would fall behind other cars within `seconds` if it joined
  /// the road now. A joining car is slower than the others at first.
  float WayLostToJoin(float seconds) const;
  /// Tells the car whether there is room to join the main road now.
  void SetRoomToJoin(bool hasRoom) { _hasRoomToJoin = hasRoom; }

 private:
  float SpeedToPark() const;
  float SpeedOnSlipRoad() const;

  const engine::Transform& _car;
  RoadFollower _rails;
  bool _isOnRails = false;
  Direction _direction = Direction::Forward;
  float _freeSpeed = 25, _speed = 25;
  bool _isBraking = false;

  bool _isParked = false;
  std::optional<float> _parkingPlace;  // z of the parking place

  const SlipRoad* _slipRoad = nullptr;
  bool _isJoining = false, _hasRoomToJoin = false, _hasJoined = false;
  float _waitsAt = 0;  // m along the side street to the place where the car waits
};

}  // namespace game
