// Moves a bike that has just thrown off its rider. First, the bike stands on its front wheel beside
// the car that it hit, and moves along with that car. That way the camera shows the bike and the
// rider together. Then the bike falls over, slides on and stays on its side.
#pragma once
#include "bike/thrown_off.h"
#include "engine/animation/animation_system.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class MotoDeath;
class RollingParts;

class EmptyBike : public engine::PoseSolver {
 public:
  // --- set by the template
  engine::Ref<MotoDeath> death;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<RollingParts> parts;
  engine::Ref<engine::SceneObject> model;  // the visible bike

  float together = CloseTogether;  // seconds for which the bike stays near the rider
  // Just after the crash, the bike moves sideways, away from the middle of the car that it hit:
  float glancesOff = 4;    // highest speed of the bike to the side after a hit, m/s
  float glances = 0.25f;   // for this long after a hit, the bike moves aside, s
  float besideCar = 2.1f;  // distance to the side from the middle of the car to the bike, m
  float pushesCar = 2.0f;  // speed at which the hit pushes the car to the side, m/s
  float turnsCar = 24;     // angle by which the hit turns the car, degrees
  // If the car drives on, the bike follows it:
  float behindCar = 2.7f;  // distance from the rear of the car to the bike, m
  // Distance from the rear of a truck to the bike, m; with less, the truck would fill the picture.
  float behindTruck = 9;
  float mostBack = 30;  // the bike is at most this much faster or slower than the car, m/s
  // Highest speeds of the bike upward and to the side, m/s. Without a limit, the car that was hit
  // could throw the bike too high.
  float mostUp = 1, mostAside = 1.2f;
  // Pose of the bike on its front wheel, in degrees: how far its front points down, how far it is
  // turned, and how far it leans. Each fall has a random pose between these two.
  engine::Vector3 leastStand{26, 44, 10}, mostStand{40, 70, 28};
  float bars = 60;                          // angle at which the handlebars are bent, degrees
  float stands = 0.45f;                     // seconds for which the bike stands on its front wheel
  engine::Vector3 topples{-1.5f, 0, 2.5f};  // how the bike turns while it falls on its side, rad/s

  void Constructor(engine::Physics& physics) { _physics = &physics; }

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;
  /// Lays the visible bike on its side if it hit no car. In the physics, such a bike is so fast
  /// that it stays on its wheels for longer.
  void AddMotion() override;

 private:
  void Fall();
  void StandUp();
  void Topple();
  void LieDown();
  void StandOnNose();
  void MeetCar();
  void GlanceOff();
  void PushCar();
  void FollowCar();
  void StayWithCar();
  float DistanceTo(const engine::Collider& car, engine::Vector3 place,
                   engine::Vector3 direction) const;

  engine::Physics* _physics = nullptr;
  // Seconds since the rider was thrown off: in physics steps, and in frames.
  float _time = 0, _shownTime = 0;
  engine::Ref<engine::Collider> _car;  // the car that the bike hit
  engine::Vector3 _stand{0, 0, 0};     // pose for this fall, between `leastStand` and `mostStand`
  float _side = 1;  // 1 if the car is on the right of the bike, -1 if it is on the left
};

}  // namespace game
