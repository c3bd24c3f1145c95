// A wheel is a ray down to the ground, with a spring and two friction curves. It carries its body,
// steers, drives and brakes it. It has no spin of its own, and does not press on what it stands on.
//
//   PhysicsWheel front(bike);
//   front.position = {0.3f, 0.43f, 0.75f};     // the hub when the spring is fully pressed in
//
// All members may change every step.
#pragma once
#include "engine/math.h"
#include "engine/physics/layers.h"

namespace engine {

class PhysicsBody;
class PhysicsCollider;

/// How much of its load a tyre can hold, over its slip.
struct WheelFrictionCurve {
  float extremumSlip = 0.04f, extremumValue = 1.6f;
  float asymptoteSlip = 1, asymptoteValue = 1;
  float stiffness = 1;  // multiplies both values

  float At(float slip) const;
};

struct WheelSpring {
  float spring = 30000;      // N/m
  float damper = 3000;       // N·s/m
  float targetPosition = 0;  // where it pushes to: 0 fully out, 1 fully pressed in
};

struct WheelHit {
  PhysicsCollider* collider = nullptr;
  Vector3 point{0, 0, 0}, normal{0, 1, 0};
  float force = 0;         // N, of the spring
  float sidewaysSlip = 0;  // sideways / forward speed over the ground; to the right is positive
};

class PhysicsWheel {
 public:
  PhysicsWheel() = default;
  explicit PhysicsWheel(PhysicsBody& body) { AttachTo(body); }
  ~PhysicsWheel() { Detach(); }
  PhysicsWheel(const PhysicsWheel&) = delete;

  void AttachTo(PhysicsBody& body);
  void Detach();

  Vector3 position{0, 0, 0};        // of the hub when fully pressed in, from the body
  float radius = 0.33f;             // m
  float suspensionDistance = 0.2f;  // m of travel
  WheelSpring suspensionSpring;
  WheelFrictionCurve sidewaysFriction;
  WheelFrictionCurve forwardFriction{0.2f, 1.2f, 0.8f, 0.9f, 1};
  float steerAngle = 0;        // degrees, right is positive
  float motorTorque = 0;       // N·m
  float brakeTorque = 0;       // N·m
  float wheelDampingRate = 0;  // N·m for each rad/s of rolling
  int layer = 0;               // it stands on what this layer meets
  bool enabled = true;

  bool IsGrounded() const { return _isGrounded; }
  /// Of the last step. Nothing in the air.
  bool GetGroundHit(WheelHit& hit) const;
  /// 0 fully out, 1 fully pressed in.
  float Compression() const { return _compression; }
  /// Where the hub is now, from the body.
  Vector3 HubPosition() const { return position - Up * (suspensionDistance * (1 - _compression)); }

  PhysicsBody* Body() const { return _body; }

 private:
  friend class WheelSolver;
  friend class PhysicsBody;

  PhysicsBody* _body = nullptr;
  bool _isGrounded = false;
  float _compression = 0;
  WheelHit _hit;
};

}  // namespace engine
