// Decides what the driver of a traffic car does. The driver brakes for obstacles, warns oncoming
// bikes and lets them pass, honks after being overtaken, and makes way for sirens.
#pragma once
#include "data/driving_static_data.h"
#include "engine/physics/physics.h"
#include "road/road_hazards.h"
#include "traffic/car_lights.h"

namespace game {

class CarEnemy;
class CarHorns;

/// The player or a rival, as a driver sees them.
struct BikeOnRoad {
  engine::Vector3 position{0, 0, 0};
  float speed = 0;  // m/s
  bool isThere = false;
  bool isRiding = false;  // false once a crash has thrown the rider off
};

class Driver {
 public:
  explicit Driver(CarEnemy& car) : _car(car) {}

  const DriverSettings* settings = nullptr;
  engine::Physics* physics = nullptr;
  // Set by the spawner.
  engine::Ref<CarHorns> horns;
  const BikeOnRoad* player = nullptr;
  const std::vector<RoadHazards::Blocked>* hazards = nullptr;  // hazards near the player
  float reactionCoefficient = 1;  // factor of the distance at which drivers react, set by the level
  float leftEdge = -4;            // x of the left edge of the level's lanes, m

  /// Resets the driver for a new drive.
  void Begin();

  // --- traffic ahead
  /// Checks the road ahead and sets the safe speed. Called now and then.
  void LookAhead();
  /// True if the lane at `x` is closed ahead and no detour leads around the obstacle.
  bool IsLaneClosed(float x) const;
  /// True if the car approaches a closed lane or waits at one. Such a car checks the road ahead
  /// even if it is far from the player.
  bool ComesToClosedLane();
  /// Returns the highest speed that is safe behind the cars and obstacles ahead, m/s.
  float SafeSpeed() const { return _safeSpeed; }
  /// Steers the car aside for a siren, or for a wreck that is too near to stop in time.
  /// `reactionSpeed` says how late the driver reacts, s. The later, the less the car moves aside.
  void ReactOnObstacle(engine::Vector3 place, float reactionSpeed);

  // --- bikes
  /// Returns the time until the player passes the car, s. Infinite if the player is past it or too
  /// slow to reach it. Drivers do not start to cross the player's path when little time is left.
  float TimeToPlayer() const;
  /// Leaves a closed lane early if the car would otherwise change lanes just when the player
  /// passes. Called now and then. A new car, which nobody sees yet, appears in the open lane at
  /// once.
  void LeaveClosedLane(bool isNew = false);
  /// Reacts to the player. Called each frame. Returns true once, when the driver sees the player
  /// coming toward the car.
  bool React();
  /// Warns an oncoming rival who rides in the car's lane, and lets the rival pass. Called each
  /// frame.
  void ReactOnRival(const BikeOnRoad& rival);
  /// True if the car has pulled over to let a bike pass.
  bool HasPulledOver() const { return _hasPulledOver; }
  /// Returns the steering angle that leads to the edge of the road and then along it, degrees.
  float AngleToEdge() const;

 private:
  void ShowLaneChange();
  /// True if a car at `x` would hit the hazard.
  bool IsInLane(const RoadHazards::Blocked& hazard, float x) const;
  float DistanceTo(const RoadHazards::Blocked& hazard) const;
  void BrakeForHazard(const RoadHazards::Blocked& hazard);
  /// Slows down in time for a car or hazard `distance` metres ahead that drives at `itsSpeed`.
  void SlowDownFor(float distance, float itsSpeed);
  void ReactOnOvertake(float ahead);
  /// True if the bike is between the car and the edge of the road.
  bool IsOutside(const BikeOnRoad& bike) const;
  /// True if the player will soon pass between the car and the edge of the road.
  bool IsPassedOutside() const;
  void ReactOnIncoming(const BikeOnRoad& bike, float ahead, bool& hasReacted);
  void BeginForceParking(CarSide side);
  void Honk(float chance, float durationFactor);

  CarEnemy& _car;
  float _safeSpeed = 25;
  bool _hasMetClosedLane = false;
  bool _isChangingLane = false;
  bool _hasPulledOver = false;
  bool _hasReacted = false;         // true after honking at the player; the driver honks only once
  bool _hasReactedOnRival = false;  // true after honking at a rival
};

}  // namespace game
