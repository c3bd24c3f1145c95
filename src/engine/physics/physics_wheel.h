// A wheel that carries, steers, drives and brakes its body. It is a ray down to the ground, with a
// spring and friction. It does not simulate its own spin, and does not push the object below it.
//
//   PhysicsWheel front(bike);
//   front.position = {0.3f, 0.43f, 0.75f};     // the hub when the spring is fully pressed in
//
// You can change all members in every step.
#pragma once
#include "engine/math.h"
#include "engine/physics/layers.h"

namespace engine {

class PhysicsBody;
class PhysicsCollider;

/// How much a tyre grips while it slips. The grip is the force between tyre and road, divided by
/// the load on the tyre.
struct WheelFrictionCurve {
  float extremumSlip = 0.04f;  // slip at which the tyre grips best
  float extremumValue = 1.6f;  // grip at that slip
  float asymptoteSlip = 1;     // slip from which the grip no longer changes
  float asymptoteValue = 1;    // grip from that slip on
  float stiffness = 1;         // the grip is multiplied by this

  float At(float slip) const;
};

struct WheelSpring {
  float spring = 30000;  // N/m
  float damper = 3000;   // N·s/m
  // Position that the spring pushes to; 0: fully out, 1: fully pressed in.
  float targetPosition = 0;
};

struct WheelHit {
  PhysicsCollider* collider = nullptr;
  Vector3 point{0, 0, 0}, normal{0, 1, 0};
  float force = 0;         // force of the spring, N
  float sidewaysSlip = 0;  // speed to the side / speed ahead; positive to the right
};

class PhysicsWheel {
 public:
  PhysicsWheel() = default;
  explicit PhysicsWheel(PhysicsBody& body) { AttachTo(body); }
  ~PhysicsWheel() { Detach(); }
  PhysicsWheel(const PhysicsWheel&) = delete;

  void AttachTo(PhysicsBody& body);
  void Detach();

  // Position of the hub when the spring is fully pressed in, relative to the body.
  Vector3 position{0, 0, 0};
  float radius = 0.33f;             // m
  float suspensionDistance = 0.2f;  // m, how far the spring can move
  WheelSpring suspensionSpring;
  WheelFrictionCurve sidewaysFriction;
  WheelFrictionCurve forwardFriction{0.2f, 1.2f, 0.8f, 0.9f, 1};
  float steerAngle = 0;        // degrees, right is positive
  float motorTorque = 0;       // N·m
  float brakeTorque = 0;       // N·m
  float wheelDampingRate = 0;  // resistance to rolling, N·m for each rad/s
  int layer = 0;               // the wheel stands on all layers that this layer can touch
  bool enabled = true;

  bool IsGrounded() const { return _isGrounded; }
  /// Returns the ground contact of the last step in `hit`. Returns false if the wheel is in the
  /// air.
  bool GetGroundHit(WheelHit& hit) const;
  /// Returns how far the spring is pressed in, 0 to 1.
  float Compression() const { return _compression; }
  /// Returns the current position of the hub, relative to the body.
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
