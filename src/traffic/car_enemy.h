// A car of the traffic. While it drives it is a train on rails: the road says where it is, and
// nothing pushes it aside. A hard hit, or a driver who pulls over, takes it off the rails: from
// then on it is a thing of the physics, and the road has no say any more.
//
// The spawner places it, drives it and takes it back; switched on, it is always as new.
#pragma once
#include <optional>

#include "data/traffic_settings.h"
#include "engine/physics/physics.h"
#include "engine/render/particle_system.h"
#include "road/road_hazards.h"
#include "road/road_plan.h"
#include "traffic/car_lights.h"
#include "traffic/road_follower.h"
#include "traffic/traffic_car.h"

namespace game {

class CarHorns;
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

/// What a driver sees of the player, or of a rival.
struct BikeOnRoad {
  engine::Vector3 position{0, 0, 0};
  float speed = 0;  // m/s
  bool isThere = false;
};

/// How drivers behave. The level's coefficient multiplies both reaches.
struct DriverSettings {
  float reactionDistance = 29;      // m: an oncoming car in the player's way pulls over
  float reactionPerSpeed = 0.195f;  // s: the same, for each m/s of the player
  float honkWhenPassed = 0.2f;      // chance that an overtaken driver honks
  float honkHeadOn = 0.5f;          // chance that an oncoming one does
  float flashFrom = 100;            // m: whoever comes head-on flashes from here
  float honkFrom = 50;              // m: and honks from here
  float sameLane = 2;               // m to the side: head-on
  float nextLane = 5;               // m to the side: near enough to honk at
  float pullOverAngle = 10;         // degrees; more only slides, less hardly moves it
  float swerveAngle[2] = {8, 12};   // degrees, when a bike squeezes past
  float swerveBrake = 700;     // N·m: he comes to rest 3 m aside; with less he crosses the road
  float parkingBrake = 1000;   // N·m
  float keptDistance = 7;      // m to whatever stands on the road ahead
  float braking = 11;          // m/s²: for that
  float acceleration = 5;      // m/s², when it is gone
  float brakingToPark = 4.5f;  // m/s²
};

/// What becomes of a car off its rails. Measured: at rest after 30 m and 2.3 s on average, and none
/// flies higher than 4 m.
struct WreckSettings {
  float knockOutImpulse = 250;     // N·s: a harder hit ends its drive
  float remainingMass = 0.2f;      // of a wreck: the next bike brushes it aside
  float drag = 0.8f;               // 1/s
  float angularDrag = 1.1f;        // 1/s
  float brake = 400;               // N·m
  float mostUp = 3;                // m/s; a bike throws no van over the lamps
  float steerAngle[2] = {14, 33};  // degrees
};

class CarEnemy : public engine::Component, public ITrafficCar, public engine::TouchListener {
 public:
  // --- set by the template
  float mass = 1500;  // kg; decides at which speed a hit kills the rider
  CarCategoryId category = CarCategoryId::SmallCar;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<CarRenderer> look;
  engine::Ref<engine::ParticleSystem> brakeSmoke;
  engine::Ref<engine::ParticleSystem> dust;                // off the asphalt
  std::vector<engine::Ref<engine::WheelCollider>> wheels;  // as the look has them
  std::vector<engine::Color> CarColors;    // one for each car; none: as the model is
  std::optional<engine::Color> taxiColor;  // one of them: who has it is a taxi
  DriverSettings driver;
  WreckSettings wreck;

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  // --- for the spawner
  TrafficTypeId TrafficTypeId = TrafficTypeId::Minotaurus;
  engine::Ref<CarHorns> horns;
  const std::vector<LaneShift>* detours = nullptr;             // of the player's half of the road
  const std::vector<RoadHazards::Blocked>* hazards = nullptr;  // near the player
  bool isRampNow = false;                                      // see MotoJumpPad
  /// Before it is switched on. False where there is no road.
  bool PutOnRoad(const LevelRoadService& road, engine::Vector3 position, Direction direction,
                 float speed);
  void ChooseColor(int seed);
  /// By this much all drivers of the level see farther.
  void SetReactionCoefficient(float coefficient);
  /// Now and then: is there anything on the road that he should brake for?
  void LookAhead();
  /// Each physics step.
  void Drive();
  /// Each frame. True once: when he sees the player come toward him.
  bool React(const BikeOnRoad& player);
  /// The same for each of the others: whoever comes toward him in his lane is warned and let pass.
  void ReactOnRival(const BikeOnRoad& rival);
  /// The world has moved back by one round of the road, and the car with it.
  void MoveBack(float way);
  /// Fades into the haze and is then no longer on the road.
  void Leave() { _isLeaving = true; }
  /// Nothing more will come of it: its road has ended, it fell off the world, or it has left.
  bool IsGone() const { return _isGone; }

  // --- for all
  bool IsKilled() const override { return _isKilled; }
  Direction MoveDirection() const override { return _direction; }
  bool IsRampCar() const override { return category == CarCategoryId::Ramp || isRampNow; }
  engine::Vector3 CarPosition() const override { return transform.Position(); }
  bool ScoredBy(engine::Handle overtakeRegister) const override;
  void MarkAsOvertaken(engine::Handle overtakeRegister) override;

  float Length() const { return _halfLength * 2; }  // m
  /// m that a place (z) lies ahead of its driver.
  float WayTo(float z) const {
    return _direction == Direction::Forward ? z - CarPosition().z : CarPosition().z - z;
  }
  /// z of its rear end.
  float CarBoundMinZ() const { return CarPosition().z - _halfLength; }
  float Speed() const { return _pace; }
  bool IsOnRails() const { return _rails.has_value(); }
  /// Grows each time it comes back to the road: tells a reused car from the same one.
  int Generation() const { return _generation; }
  CarLights& Lights() { return *_lights; }

  /// Something has come up: a siren that wants past, or a wreck in his way, too near to brake for.
  /// The later he sees it (s), the less he does about it.
  void ReactOnObstacle(engine::Vector3 place, float reactionSpeed);
  /// Off the rails with this much steering, braking as it goes.
  void SteerAway(float steerAngle, float brakeTorque);
  /// Pulls over and stops.
  void BeginForceParking(CarSide side);
  /// Rolls to this place, as a rule beside the road, and stays there.
  void ParkAt(const ParkingPlace& place);
  /// He has been there for a while.
  void StandAt(const ParkingPlace& place);
  bool IsParked() const { return _isParked; }
  /// On its way along the road, and going to stay there.
  bool IsCruising() const { return _rails && !_isParked && !_slipRoad && !_isLeaving; }
  /// Where it keeps to while it cruises, x.
  float Line() const { return _rails->Line(); }
  void ChangeLine(float x) { _rails->ChangeLine(x); }
  /// Leaves the road; slow round its corner.
  void TakeSlipRoad(const SlipRoad& slipRoad);
  /// Comes down from the bridge, so many m along the way, and waits below until there is room.
  /// In a side road others may wait before him.
  void JoinFrom(const SlipRoad& slipRoad, float distance, int waiting = 0);
  bool IsJoining() const { return _isJoining; }
  /// Out of a side road, where he begins slowly.
  bool IsTurningIn() const;
  /// Or is about to: the traffic did not reckon with this one.
  bool HasJoined() const { return _hasJoined; }
  /// In a side road, where the other one has not set off yet.
  bool WaitsBehind(const CarEnemy& other) const;
  /// m that the others gain on him in this time if he goes now: he is slow in the corner.
  float WayLostToJoin(float seconds) const;
  /// Nobody is in his way just now.
  void SetRoomToJoin(bool hasRoom) { _hasRoomToJoin = hasRoom; }
  /// A small car on its way, with a driver who has not parked yet.
  bool CanPark() const;
  /// m that it takes to stop softly.
  float WayToPark() const { return _pace * _pace / (2 * driver.brakingToPark); }
  void KillTrafficCar(engine::Vector3 impulse, engine::Vector3 at);

  /// Knocked out.
  engine::Event<> CarKilled;

  void OnCollisionEnter(const engine::Collision& collision) override;

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void SetWheels(float steerAngle, float brakeTorque);
  void LeaveRails();
  float SpeedToPark() const;
  float SpeedOnSlipRoad() const;
  void ShowLaneChange();
  void SaveLightOnDeck();
  /// Brakes in time for something that has this speed in his direction, so many m ahead.
  void MindHazard(const RoadHazards::Blocked& hazard);
  void MindWhatIsAhead(float way, float itsSpeed);
  void ReactOnOvertake(const BikeOnRoad& player, float ahead);
  void ReactOnIncoming(const BikeOnRoad& bike, float ahead, bool& hasReacted);
  void Honk(float chance, float durationFactor);
  void Sway(float acceleration, float sideways);
  void ShowWheels();
  /// Where it was hit, and how hard.
  void ShowDent(engine::Vector3 impulse, engine::Vector3 at);
  void ShowSmoke();
  void ShowDust();
  void ShowInHaze();

  engine::Physics* _physics = nullptr;
  const LevelRoadService* _road = nullptr;
  std::optional<CarLights> _lights;
  std::optional<RoadFollower> _rails;
  Direction _direction = Direction::Forward;
  float _halfLength = 2;  // m
  float _speed = 25;      // m/s on a free road
  float _safeSpeed = 25;  // m/s at which he could still stop
  float _pace = 25;       // m/s right now, on rails
  float _reactionCoefficient = 1;
  float _clearness = 0;  // how far it has come out of the haze
  int _generation = 0;
  std::optional<float> _parkingPlace;  // z
  const SlipRoad* _slipRoad = nullptr;
  bool _isJoining = false, _hasRoomToJoin = false, _hasJoined = false;
  float _waitsAt = 0;  // m along a side road
  bool _isChangingLane = false;
  bool _isKilled = false;
  bool _isParked = false;
  bool _hasReacted = false;         // one horn a life for the player,
  bool _hasReactedOnRival = false;  // and one for the others
  bool _isLeaving = false;
  bool _isGone = false;
  std::vector<engine::Handle> _scoredBy;
};

}  // namespace game
