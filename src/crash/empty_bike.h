// Moves a bike that has just lost its rider. First the bike stands on its front wheel beside the
// car that it hit. It moves along with this car, so that the camera shows the bike and the rider
// together. Then it falls over and slides freely.
#pragma once
#include "bike/thrown_off.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class MotoDeath;
class RollingParts;

class EmptyBike : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<MotoDeath> death;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<RollingParts> parts;

  float together = CloseTogether;  // seconds that bike and rider stay close together
  // Speeds and distances that keep the bike beside or behind the car. Behind a truck the bike stays
  // farther back, because a truck would hide the sky.
  // glancesOff: m/s; glances: s; besideCar: m.
  float glancesOff = 4, glances = 0.25f, besideCar = 1.3f;
  // behindCar, behindTruck: m; mostBack: m/s.
  float behindCar = 1.2f, behindTruck = 7, mostBack = 30;
  // Highest speeds upward and to the side, m/s. A car could throw the bike too high.
  float mostUp = 1, mostAside = 1.2f;
  // Range of the bike's pose on its front wheel, in degrees: front down, turned, leaning. Each fall
  // picks a random pose in this range. The camera sees the side of the turned bike.
  engine::Vector3 leastStand{20, 44, 10}, mostStand{34, 70, 28};
  float bars = 60;                          // degrees that the handlebars turn
  float stands = 0.45f;                     // seconds that the bike stands on its front wheel
  engine::Vector3 topples{-1.5f, 0, 2.5f};  // rad/s; rotation with which the bike falls on its side

  void Constructor(engine::Physics& physics) { _physics = &physics; }

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  void Fall();
  void StandUp();
  void Topple();
  void StandOnNose();
  void MeetCar();
  void GlanceOff();
  void FollowCar();
  void StayWithCar();
  float DistanceTo(const engine::Collider& car, engine::Vector3 place,
                   engine::Vector3 direction) const;

  engine::Physics* _physics = nullptr;
  float _time = 0;                     // seconds since the rider was thrown off
  engine::Ref<engine::Collider> _car;  // the car that the bike hit
  engine::Vector3 _stand{0, 0, 0};     // degrees; the random pose for this fall
  float _side = 1;                     // side on which the car is: 1 or -1
};

}  // namespace game
