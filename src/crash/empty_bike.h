// Moves a bike that has just lost its rider. First it stands on its front wheel beside the car that
// it hit and goes along with that car, so that bike and rider stay in the frame together. Then it
// topples and slides freely.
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
  // Speeds and distances that keep the bike beside or behind the car. It stays farther behind a
  // truck, which would hide the sky.
  float glancesOff = 4, glances = 0.25f, besideCar = 1.3f;  // m/s, s, m
  float behindCar = 1.2f, behindTruck = 7, mostBack = 30;   // m, m/s
  float mostUp = 1, mostAside = 1.2f;  // m/s; a car could throw the bike too high
  // Range of the bike's pose on its front wheel, in degrees: nose down, turned, leaning. Each fall
  // draws a pose from it. The turn shows the bike's side to the camera.
  engine::Vector3 leastStand{20, 44, 10}, mostStand{34, 70, 28};
  float bars = 60;                          // degrees that the handlebars turn
  float stands = 0.45f;                     // seconds on the front wheel
  engine::Vector3 topples{-1.5f, 0, 2.5f};  // rad/s, when it falls on its side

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
  engine::Vector3 _stand{0, 0, 0};     // degrees; the pose drawn for this fall
  float _side = 1;                     // side on which the car is: 1 or -1
};

}  // namespace game
