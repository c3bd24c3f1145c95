// A thing that moves: pushed by forces, stopped by what it hits.
//
//   PhysicsBody bike(world);
//   bike.mass = 1250;
//   bike.AddRelativeForce(Forward * 9000.f);      // once a physics step
//
// Its plain members may be written at any time and count from the next step. A step sums all
// forces, velocity += force / mass * step, then velocity *= max(0, 1 - drag * step); the same for
// spin, which is then held below maxAngularVelocity.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math.h"

namespace engine {

class PhysicsCollider;
class PhysicsWheel;
class PhysicsWorld;

enum class ForceMode {
  Force,           // N, for the length of one step
  Impulse,         // N·s, at once
  VelocityChange,  // m/s, whatever the mass
  Acceleration,    // m/s², whatever the mass
};

/// Ways in which a body does not move, along and about the world's axes. Add them up.
enum BodyConstraints : uint8_t {
  FreezeNothing = 0,
  FreezePositionX = 1,
  FreezePositionY = 2,
  FreezePositionZ = 4,
  FreezeRotationX = 8,
  FreezeRotationY = 16,
  FreezeRotationZ = 32,
  FreezeRotation = 56,
  FreezeAll = 63,
};

class PhysicsBody {
 public:
  PhysicsBody();
  explicit PhysicsBody(PhysicsWorld& world, const Pose& pose = {});
  ~PhysicsBody();
  PhysicsBody(const PhysicsBody&) = delete;

  /// Its colliders and wheels come and go with it.
  void Enter(PhysicsWorld& world);
  void Leave();
  PhysicsWorld* GetWorld() const;

  float mass = 1;                // kg
  float drag = 0;                // 1/s
  float angularDrag = 0.05f;     // 1/s
  float maxAngularVelocity = 7;  // rad/s
  bool useGravity = true;
  /// Moved by hand. It pushes others with its mass and `velocity`, and nothing moves it.
  bool isKinematic = false;
  /// Off: neither its solid parts nor its triggers meet anybody.
  bool detectCollisions = true;
  /// Never passes through anything, however fast. For bikes and whoever is thrown off one.
  bool isFast = false;
  uint8_t constraints = FreezeNothing;

  Vector3 velocity{0, 0, 0};         // m/s, of the centre of mass
  Vector3 angularVelocity{0, 0, 0};  // rad/s

  const Pose& GetPose() const;
  Vector3 Position() const { return GetPose().position; }
  Quaternion Rotation() const { return GetPose().rotation; }
  /// Puts it there at once; velocities stay. A jump of more than 5 m is not drawn on its way.
  void SetPose(const Pose& pose);
  void SetPosition(Vector3 position) { SetPose({position, Rotation()}); }
  void SetRotation(Quaternion rotation) { SetPose({Position(), rotation}); }
  /// The same without a way: not drawn in between, however near it is.
  void Teleport(const Pose& pose);
  /// All places move this far, also those it was drawn at: in the picture nothing jumps.
  void Shift(Vector3 way);
  /// Takes a kinematic body there within the next step, with the velocity this needs.
  void MoveTo(const Pose& pose);

  /// Where it was one step ago, to be drawn in between.
  const Pose& PreviousPose() const;
  void SetPreviousPose(const Pose& pose);
  /// `part` of a step after the last one, 0 to 1.
  Pose DrawnPose(float part) const;

  /// Seen from the body. Until somebody sets it, it comes from the colliders.
  Vector3 CenterOfMass() const;
  void SetCenterOfMass(Vector3 local);
  Vector3 WorldCenterOfMass() const { return GetPose().PointToWorld(CenterOfMass()); }
  /// kg·m² about right, up and forward (pitch, yaw, roll). Until somebody sets it, it comes from
  /// the colliders and the mass.
  Vector3 Inertia() const;
  void SetInertia(Vector3 inertia, Quaternion axes = NoRotation);

  void AddForce(Vector3 force, ForceMode mode = ForceMode::Force);
  void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode::Force);
  void AddTorque(Vector3 torque, ForceMode mode = ForceMode::Force);
  void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode::Force);
  /// Takes back what was added since the last step.
  void ForgetForces();

  Vector3 VelocityAt(Vector3 worldPoint) const;

  /// A body at rest falls asleep after two seconds and costs nothing. A touch, a force, a written
  /// velocity or place wakes it. Those on wheels never sleep.
  bool IsSleeping() const;
  void Sleep();
  void WakeUp();

  const std::vector<PhysicsCollider*>& Colliders() const;
  const std::vector<PhysicsWheel*>& Wheels() const;

  /// Whoever made it can find himself here again.
  void* owner = nullptr;

  struct Parts;
  Parts& GetParts() const { return *_parts; }

 private:
  bool IsKinematicOrAwake() const;

  std::unique_ptr<Parts> _parts;
};

}  // namespace engine
