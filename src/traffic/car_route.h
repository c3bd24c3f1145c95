// The way of a car, and how fast it goes there: along the road like a train on rails, into a
// parking place, away over a slip road, or in from one. Nothing pushes it aside. Once it has left
// its rails it has no way any more.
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

/// Where a driver stops, and how he gets there.
struct ParkingPlace {
  engine::Vector3 place{0, 0, 0};  // its height counts from the road
  float straight = 6;              // m before it: from here on he drives in line with it
  bool isInLane = false;           // he never leaves his own, and warns with all his lights

  /// m before it where he begins to steer over from his line.
  float Beginning(float line) const {
    return straight + CarEnemyTrigger::SteeringWay(place.x - line);
  }
};

class CarRoute {
 public:
  explicit CarRoute(const engine::Transform& car) : _car(car) {}

  const PaceSettings* settings = nullptr;
  /// Of the player's half of the road, for all who drive this way there; set by the spawner.
  const std::vector<LaneShift>* detours = nullptr;
  Direction detoured = Direction::Forward;

  // --- along the road
  /// From here on, at this speed (m/s) where the road is free. False where there is no road.
  bool Begin(const LevelRoadService& road, engine::Vector3 position, Direction direction,
             float speed, Axles axles);
  /// One physics step, no faster than is safe. False when its road has ended.
  bool Drive(float safeSpeed);
  /// Where that has led.
  engine::Pose GetPose() const { return _rails.GetPose(); }
  void LeaveRails() { _isOnRails = false; }
  /// The world has moved back by one round of the road. False if its way is lost.
  bool MoveBack(float way);

  bool IsOnRails() const { return _isOnRails; }
  Direction MoveDirection() const { return _direction; }
  float Speed() const { return _speed; }          // m/s right now
  float FreeSpeed() const { return _freeSpeed; }  // m/s
  bool IsBraking() const { return _isBraking; }
  /// m that a place (z) lies ahead of its driver.
  float WayTo(float z) const;
  /// m in which it slows down from one speed to another.
  float WayToSlowDown(float from, float to) const {
    return (from * from - to * to) / (2 * settings->braking);
  }
  /// The most it may have so many m before something that is this fast itself.
  float SpeedToSlowDown(float way, float to) const {
    return std::sqrt(to * to + 2 * settings->braking * way);
  }
  /// Where it keeps to, x.
  float Line() const { return _rails.Line(); }
  void ChangeLine(float x) { _rails.ChangeLine(x); }
  /// Where he is at z if his line lies at x: past road works, say.
  float LineAt(float z, float x) const;
  /// m by which it will be farther right, seen along the road, after so many m.
  float ShiftAhead(float way) const { return _rails.ShiftAhead(way); }

  // --- into a parking place
  /// Rolls there and stays.
  void ParkAt(const ParkingPlace& place);
  bool IsParked() const { return _isParked; }
  /// m that it takes to stop softly.
  float WayToPark() const { return _speed * _speed / (2 * settings->brakingToPark); }
  /// It has been led up onto a deck beside the road.
  bool IsOnDeck() const;

  // --- over a slip road
  /// Leaves the road; slow round its corner.
  void TakeSlipRoad(const SlipRoad& slipRoad);
  /// Comes down from the bridge, so many m along the way, and waits below until there is room.
  /// In a side road others may wait before him.
  void JoinFrom(const SlipRoad& slipRoad, float distance, int waiting);
  bool IsOnSlipRoad() const { return _slipRoad; }
  bool IsJoining() const { return _isJoining; }
  /// Out of a side road, where he begins slowly.
  bool IsTurningIn() const;
  /// Or is about to: the traffic did not reckon with this one.
  bool HasJoined() const { return _hasJoined; }
  /// In a side road, where the other one has not set off yet.
  bool WaitsBehind(const CarRoute& other) const;
  /// m that the others gain on him in this time if he goes now: he is slow in the corner.
  float WayLostToJoin(float seconds) const;
  /// Nobody is in his way just now.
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
  std::optional<float> _parkingPlace;  // z

  const SlipRoad* _slipRoad = nullptr;
  bool _isJoining = false, _hasRoomToJoin = false, _hasJoined = false;
  float _waitsAt = 0;  // m along a side road
};

}  // namespace game
