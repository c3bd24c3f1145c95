// Calculates how the wheels of a body change its motion in one step. Part of PhysicsWorld.
#pragma once

#include <vector>

#include "engine/physics/bullet_parts.h"

namespace engine {

class WheelSolver {
 public:
  /// Changes `velocity` and `spin` of the body. Both must already include all other forces of the
  /// step.
  static void Solve(const PhysicsWorld::Parts& world, PhysicsBody::Parts& body, Vector3& velocity,
                    Vector3& spin);

 private:
  struct Push {  // an impulse along one direction at one point
    Vector3 direction{0, 0, 0};
    Vector3 turn{0, 0, 0};      // spin caused by an impulse of 1 N·s
    Vector3 arm{0, 0, 0};       // position relative to the centre of mass
    float weight = 0;           // impulse that changes the speed by 1 m/s
    float done = 0;             // N·s applied so far in this step
    float least = 0, most = 0;  // limits of the impulse, N·s
  };
  struct Ground {
    PhysicsWheel* wheel = nullptr;
    Vector3 velocity{0, 0, 0};  // velocity of the ground
    // Highest speed at which the wheel may approach the ground, m/s. At this speed, the spring is
    // fully pressed in after one step.
    float closingLimit = 0;
    Push stop, side, roll;
  };

  WheelSolver(PhysicsBody::Parts& body, Vector3& velocity, Vector3& spin)
      : _body(body), _velocity(velocity), _spin(spin) {}

  void Touch(const PhysicsWorld::Parts& world, PhysicsWheel& wheel);
  void Spring(PhysicsWheel& wheel, Ground& ground);
  void Tyre(PhysicsWheel& wheel, Ground& ground);
  Push MakePush(Vector3 direction, Vector3 point) const;
  float SpeedAlong(const Push& push, Vector3 groundVelocity) const;
  void Apply(const Push& push, float impulse);
  void Hold(Push& push, Vector3 groundVelocity, float wantedSpeed);

  PhysicsBody::Parts& _body;
  Vector3& _velocity;
  Vector3& _spin;
  std::vector<Ground> _grounds;
};

}  // namespace engine
