// A car of the traffic. While it drives it is a train on rails: the road says where it is, and
// nothing pushes it aside. A hard hit, or a driver who pulls over, takes it off the rails: from
// then on it is a thing of the physics, and the road has no say any more.
//
// It has three parts: its route knows where it goes and how fast, its driver minds the others, and
// its wheels carry it off the rails. The car itself does what they say, and is the wreck when it is
// hit. The spawner places it, drives it and takes it back; switched on, it is always as new.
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

class CarEnemy final : public engine::Component, public ITrafficCar, public engine::TouchListener {
 public:
  CarRoute route{transform};
  Driver driver{*this};
  CarWheels wheels;

  // --- set by the template, as are the wheels
  float mass = 1500;  // kg; decides at which speed a hit kills the rider
  CarCategoryId category = CarCategoryId::SmallCar;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<CarRenderer> look;
  std::vector<engine::Color> CarColors;    // one for each car; none: as the model is
  std::optional<engine::Color> taxiColor;  // one of them: who has it is a taxi

  void Constructor(engine::Physics& physics, const StaticDataService& staticData);

  // --- for the spawner
  TrafficTypeId TrafficTypeId = TrafficTypeId::Minotaurus;
  bool isRampNow = false;  // see MotoJumpPad
  /// Before it is switched on. False where there is no road.
  bool PutOnRoad(const LevelRoadService& road, engine::Vector3 position, Direction direction,
                 float speed);
  void ChooseColor(int seed);
  /// Each physics step.
  void Drive();
  /// Each frame. True once: when the driver sees the player come toward him.
  bool React(const BikeOnRoad& player);
  /// The world has moved back by one round of the road, and the car with it.
  void MoveBack(float way);
  /// Fades into the haze and is then no longer on the road.
  void Leave() { _isLeaving = true; }
  /// Nothing more will come of it: its road has ended, it fell off the world, or it has left.
  bool IsGone() const { return _isGone; }

  // --- for all
  bool IsKilled() const override { return _isKilled; }
  Direction MoveDirection() const override { return route.MoveDirection(); }
  bool IsRampCar() const override { return category == CarCategoryId::Ramp || isRampNow; }
  engine::Vector3 CarPosition() const override { return transform.Position(); }
  const engine::Bounds& CarBody() const override { return look->BodyBounds(); }
  bool ScoredBy(engine::Handle overtakeRegister) const override;
  void MarkAsOvertaken(engine::Handle overtakeRegister) override;

  float Length() const { return _halfLength * 2; }  // m
  /// m, as riders reckon with it: all small cars count as equally wide.
  float HalfWidth() const { return category == CarCategoryId::SmallCar ? 0.95f : 1.25f; }
  /// z of its rear end.
  float CarBoundMinZ() const { return CarPosition().z - _halfLength; }
  float Speed() const { return route.Speed(); }
  bool IsOnRails() const { return route.IsOnRails(); }
  /// On its way along the road, and going to stay there.
  bool IsCruising() const;
  /// It stands, or is about to.
  bool IsParked() const { return route.IsParked() || driver.HasPulledOver(); }
  /// A small car on its way, with a driver who has not parked yet.
  bool CanPark() const { return IsCruising() && category == CarCategoryId::SmallCar; }
  /// Grows each time it comes back to the road: tells a reused car from the same one.
  int Generation() const { return _generation; }
  CarLights& Lights() { return *_lights; }

  // --- what others do to it
  /// Off the rails with this much steering, braking as it goes.
  void SteerAway(float steerAngle, float brakeTorque);
  /// Rolls to this place, as a rule beside the road, and stays there.
  void ParkAt(const ParkingPlace& place);
  /// He has been there for a while.
  void StandAt(const ParkingPlace& place);
  /// Is on its way in from there: see CarRoute.
  void JoinFrom(const SlipRoad& slipRoad, float distance, int waiting = 0);
  void KillTrafficCar(engine::Vector3 impulse, engine::Vector3 at);

  /// Knocked out.
  engine::Event<> CarKilled;

  void OnCollisionEnter(const engine::Collision& collision) override;

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void Sway(float acceleration, float sideways);
  /// Where it was hit, and how hard.
  void ShowDent(engine::Vector3 impulse, engine::Vector3 at);
  void ShowInHaze();

  const WreckSettings* _wreck = nullptr;
  const LevelRoadService* _road = nullptr;
  std::optional<CarLights> _lights;
  float _halfLength = 2;  // m
  float _clearness = 0;   // how far it has come out of the haze
  int _generation = 0;
  bool _isKilled = false;
  bool _isLeaving = false;
  bool _isGone = false;
  std::vector<engine::Handle> _scoredBy;
};

}  // namespace game
