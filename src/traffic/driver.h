// Who sits in a car of the traffic. He brakes for what is ahead of him, warns and lets pass who
// comes toward him, honks at who has overtaken him, and makes way for a siren. How his car does
// what he wants is not his business: see CarEnemy.
#pragma once
#include "data/driving_static_data.h"
#include "engine/physics/physics.h"
#include "road/road_hazards.h"
#include "traffic/car_lights.h"

namespace game {

class CarEnemy;
class CarHorns;

/// What a driver sees of the player, or of a rival.
struct BikeOnRoad {
  engine::Vector3 position{0, 0, 0};
  float speed = 0;  // m/s
  bool isThere = false;
};

class Driver {
 public:
  explicit Driver(CarEnemy& car) : _car(car) {}

  const DriverSettings* settings = nullptr;
  engine::Physics* physics = nullptr;
  // Set by the spawner.
  engine::Ref<CarHorns> horns;
  const std::vector<RoadHazards::Blocked>* hazards = nullptr;  // near the player
  float reactionCoefficient = 1;  // by so much all drivers of the level see farther
  float leftEdge = -4;            // m: there the lanes of the level end

  /// Another one, who has seen nobody yet.
  void Begin();

  // --- ahead of him
  /// Now and then: is there anything on the road that he should brake for?
  void LookAhead();
  /// Not far ahead something closes the lane whose cars drive at this x, and nothing leads round
  /// it.
  bool IsLaneClosed(float x) const;
  /// Then he looks ahead also where the player is far, until the road is free again.
  bool ComesToClosedLane();
  /// m/s at which he could still stop.
  float SafeSpeed() const { return _safeSpeed; }
  /// Something has come up: a siren that wants past, or a wreck in his way, too near to brake for.
  /// The later he sees it (s), the less he does about it.
  void ReactOnObstacle(engine::Vector3 place, float reactionSpeed);

  // --- bikes; each frame
  /// True once: when he sees the player come toward him.
  bool React(const BikeOnRoad& player);
  /// The same for each of the others: whoever comes toward him in his lane is warned and let pass.
  void ReactOnRival(const BikeOnRoad& rival);
  /// He has stopped at the edge of the road to let one pass.
  bool HasPulledOver() const { return _hasPulledOver; }

 private:
  void ShowLaneChange();
  /// Whoever drives at this x meets it; so many m lie between it and his bumper.
  bool IsInLane(const RoadHazards::Blocked& hazard, float x) const;
  float WayTo(const RoadHazards::Blocked& hazard) const;
  void MindHazard(const RoadHazards::Blocked& hazard);
  /// Brakes in time for something that has this speed in his direction, so many m ahead.
  void MindWhatIsAhead(float way, float itsSpeed);
  void ReactOnOvertake(const BikeOnRoad& player, float ahead);
  void ReactOnIncoming(const BikeOnRoad& bike, float ahead, bool& hasReacted);
  void BeginForceParking(CarSide side);
  void Honk(float chance, float durationFactor);

  CarEnemy& _car;
  float _safeSpeed = 25;
  bool _hasMetClosedLane = false;
  bool _isChangingLane = false;
  bool _hasPulledOver = false;
  bool _hasReacted = false;         // one horn a life for the player,
  bool _hasReactedOnRival = false;  // and one for the others
};

}  // namespace game
