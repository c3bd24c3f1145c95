// A car of the traffic. The car follows the road like a train on rails, and nothing pushes it
// aside. After a hard hit, or when its driver pulls over for a bike, the car leaves the rails. From
// then on physics moves the car.
//
// A car has three parts. `route` knows where the car drives and how fast. `driver` watches other
// cars and bikes. `wheels` carry the car once it has left the rails. The spawner places the car,
// drives it and takes it back. Each time the car is switched on, it is like new.
#pragma once
#include <optional>

#include "data/traffic_settings.h"
#include "traffic/car_lights.h"
#include "traffic/car_route.h"
#include "traffic/car_wheels.h"
#include "traffic/driver.h"
#include "traffic/traffic_car.h"

namespace game {

class StaticDataService;

class CarEnemy final : public engine::Component, public engine::TouchListener {
 public:
  CarRoute route{transform};
  Driver driver{*this};
  CarWheels wheels;

  // --- set by the template
  float mass = 1500;  // mass of the car, kg; a heavier car hits a rider harder
  CarCategoryId category = CarCategoryId::SmallCar;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<CarRenderer> look;
  // Possible colours; if empty, the car has the colour of its model.
  std::vector<engine::Color> CarColors;
  std::optional<engine::Color> taxiColor;  // cars that get this colour are taxis

  void Constructor(engine::Physics& physics, const StaticDataService& staticData);

  // --- for the spawner
  game::TrafficTypeId TrafficTypeId = TrafficTypeId::Minotaurus;
  bool isRampNow = false;  // true while bikes can use this car as a ramp; see MotoJumpPad
  /// Places the car. Call it before switching the car on. Returns false if there is no road at
  /// `position`.
  bool PutOnRoad(const LevelRoadService& road, engine::Vector3 position, Direction direction,
                 float speed);
  void ChooseColor(int seed);
  /// Drives the car. Called each physics step.
  void Drive();
  /// Lets the driver react to the player. Called each frame. Returns true once, when the driver
  /// sees the player coming toward the car.
  bool React();
  /// Moves the car back by `distance` metres when a new lap begins (see WorldLoop).
  void MoveBack(float distance);
  /// Fades the car out and then removes it from the road.
  void Leave() { _isLeaving = true; }
  /// True if the car can be removed. Its road has ended, it fell off the world, or it has faded
  /// out.
  bool IsGone() const { return _isGone; }

  // --- for all other code
  /// True for a wreck.
  bool IsKilled() const { return _isKilled; }
  Direction MoveDirection() const { return route.MoveDirection(); }
  bool IsRampCar() const { return category == CarCategoryId::Ramp || isRampNow; }
  engine::Vector3 CarPosition() const { return transform.Position(); }
  /// Returns the bounds of the car's body, relative to its position.
  const engine::Bounds& CarBody() const { return look->BodyBounds(); }
  /// True if a bike has already been counted as overtaking this car. `overtakeRegister` is the
  /// OvertakeRegister of that bike. When the car is reused, all bikes can overtake it again.
  bool ScoredBy(engine::Handle overtakeRegister) const;
  void MarkAsOvertaken(engine::Handle overtakeRegister);

  float Length() const { return _halfLength * 2; }  // m
  /// Returns half the width of the car, m. There are only two widths: one for small cars, one for
  /// all others.
  float HalfWidth() const { return category == CarCategoryId::SmallCar ? 0.95f : 1.25f; }
  /// Returns the smaller z of the car's two ends.
  float CarBoundMinZ() const { return CarPosition().z - _halfLength; }
  float Speed() const { return route.Speed(); }
  bool IsOnRails() const { return route.IsOnRails(); }
  /// True if the car drives along the road and will stay on it.
  bool IsCruising() const;
  /// True if the car stands still or is about to park.
  bool IsParked() const { return route.IsParked() || driver.HasPulledOver(); }
  /// True for a small car that drives and has not parked yet.
  bool CanPark() const { return IsCruising() && category == CarCategoryId::SmallCar; }
  /// Returns a number that increases each time the car comes back to the road. A changed number
  /// means that the car was reused.
  int Generation() const { return _generation; }
  CarLights& Lights() { return *_lights; }

  // --- effects of other code on the car
  /// Lets physics move the car from now on, with this steering angle and this braking force.
  void SteerAway(float steerAngle, float brakeTorque);
  /// Drives the car to this place and parks it.
  void ParkAt(const ParkingPlace& place);
  /// Puts the car at this place at once, already parked.
  void StandAt(const ParkingPlace& place);
  /// Puts the car on a slip road. From there the car joins the main road. See CarRoute.
  void JoinFrom(const SlipRoad& slipRoad, float distance, int waiting = 0);
  void KillTrafficCar(engine::Vector3 impulse, engine::Vector3 at);

  /// Reported when a hit has turned the car into a wreck.
  engine::Event<> CarKilled;

  void OnCollisionEnter(const engine::Collision& collision) override;

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void Sway(float acceleration, float sideways);
  /// Dents the car's body at the point `at`.
  void ShowDent(engine::Vector3 impulse, engine::Vector3 at);
  void ShowInHaze();
  /// Shows a wreck beside the player, who would otherwise ride through it. Only the picture moves,
  /// so the wreck hits nobody.
  void ShowBesidePlayer();

  const WreckSettings* _wreck = nullptr;
  const LevelRoadService* _road = nullptr;
  std::optional<CarLights> _lights;
  float _halfLength = 2;  // m
  float _clearness = 0;   // 0 if the car is hidden in the haze, 1 if it is fully visible
  int _generation = 0;
  bool _isKilled = false;
  bool _isLeaving = false;
  bool _isGone = false;
  std::vector<engine::Handle> _scoredBy;
};

}  // namespace game
