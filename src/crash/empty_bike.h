// A bike that has just lost its rider. For a moment one picture holds both, so it stays below him:
// it stands on its nose beside the car that stopped it, goes along with that, and topples. Then it
// slides where it likes.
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

  float together = CloseTogether;  // s
  // Past the car, toward which it turns, and back: farther from a truck, which would hide the sky.
  float glancesOff = 4, glances = 0.25f, besideCar = 1.3f;  // m/s, s, m
  float behindCar = 1.2f, behindTruck = 7, mostBack = 30;   // m, m/s
  float mostUp = 1, mostAside = 1.2f;  // m/s; a car's corner would throw it over the lamps
  // Onto its nose at once, its flank to whoever follows; there it stands for a moment.
  // Nose down, turned, leaning: degrees, each time between these.
  engine::Vector3 leastStand{20, 44, 10}, mostStand{34, 70, 28};
  float bars = 60;                          // degrees, into the turn
  float stands = 0.45f;                     // s
  engine::Vector3 topples{-1.5f, 0, 2.5f};  // rad/s, then: down again, and onto its side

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
  float WayTo(const engine::Collider& car, engine::Vector3 place, engine::Vector3 direction) const;

  engine::Physics* _physics = nullptr;
  float _time = 0;                     // s since he was thrown off
  engine::Ref<engine::Collider> _car;  // that it has hit
  engine::Vector3 _stand{0, 0, 0};     // degrees
  float _side = 1;                     // where the car is, and to which it turns
};

}  // namespace game
