// A body that is moved by forces and stopped by what it hits.
//
//   PhysicsBody bike(world);
//   bike.mass = 1250;
//   bike.AddRelativeForce(Forward * 9000.f);      // in each physics step
//
// Changes of the public members apply from the next step. A step adds force / mass * step to the
// velocity. Then it multiplies the velocity by max(0, 1 - drag * step). The spin works in the same
// way, and is limited by maxAngularVelocity.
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
  Force,           // N, during one step
  Impulse,         // N·s, applied at once
  VelocityChange,  // m/s, the same for any mass
  Acceleration,    // m/s², the same for any mass
};

/// Prevents motion along the axes of the world, or rotation about them. The values can be combined.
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

  /// Adds the body to a world, with its colliders and wheels.
  void Enter(PhysicsWorld& world);
  void Leave();
  PhysicsWorld* GetWorld() const;

  float mass = 1;                // kg
  float drag = 0;                // resistance to motion, 1/s
  float angularDrag = 0.05f;     // resistance to rotation, 1/s
  float maxAngularVelocity = 7;  // rad/s
  bool useGravity = true;
  /// True if only the game moves this body. The body still pushes others, with its mass and
  /// velocity.
  bool isKinematic = false;
  /// If false, the body's colliders touch nothing.
  bool detectCollisions = true;
  /// True to keep the body from passing through things at high speed. Used for bikes and thrown
  /// riders.
  bool isFast = false;
  uint8_t constraints = FreezeNothing;

  Vector3 velocity{0, 0, 0};         // m/s, at the centre of mass
  Vector3 angularVelocity{0, 0, 0};  // rad/s

  const Pose& GetPose() const;
  Vector3 Position() const { return GetPose().position; }
  Quaternion Rotation() const { return GetPose().rotation; }
  /// Moves the body at once. The body keeps its velocity. A move of more than 5 m appears as a
  /// jump, not as a motion.
  void SetPose(const Pose& pose);
  void SetPosition(Vector3 position) { SetPose({position, Rotation()}); }
  void SetRotation(Quaternion rotation) { SetPose({Position(), rotation}); }
  /// Moves the body like SetPose, but the move always appears as a jump.
  void Teleport(const Pose& pose);
  /// Moves the body and its earlier positions, so that the move is invisible. Used when the game
  /// moves the whole world, as after each lap of a ring road.
  void Shift(Vector3 way);
  /// Moves a kinematic body to this pose during the next step. The body gets the velocity that it
  /// needs for this.
  void MoveTo(const Pose& pose);

  /// Returns the pose one step ago. Frames show the body between this pose and the current one.
  const Pose& PreviousPose() const;
  void SetPreviousPose(const Pose& pose);
  /// Returns the pose to show in a frame. `part` is how much of the next step has passed, 0 to 1.
  Pose DrawnPose(float part) const;

  /// Returns the centre of mass, relative to the body. It is calculated from the colliders unless
  /// you set it.
  Vector3 CenterOfMass() const;
  void SetCenterOfMass(Vector3 local);
  Vector3 WorldCenterOfMass() const { return GetPose().PointToWorld(CenterOfMass()); }
  /// Returns the moments of inertia about x, y and z (pitch, yaw, roll) in kg·m². They are
  /// calculated from colliders and mass unless you set them.
  Vector3 Inertia() const;
  void SetInertia(Vector3 inertia, Quaternion axes = NoRotation);

  void AddForce(Vector3 force, ForceMode mode = ForceMode::Force);
  void AddRelativeForce(Vector3 force, ForceMode mode = ForceMode::Force);
  void AddTorque(Vector3 torque, ForceMode mode = ForceMode::Force);
  void AddRelativeTorque(Vector3 torque, ForceMode mode = ForceMode::Force);
  /// Removes the forces that were added since the last step.
  void ForgetForces();

  Vector3 VelocityAt(Vector3 worldPoint) const;

  /// True if the body sleeps, which saves time. A body falls asleep after two seconds at rest. A
  /// touch, a force or a new velocity or position wakes it. A body with wheels never sleeps.
  bool IsSleeping() const;
  void WakeUp();

  const std::vector<PhysicsCollider*>& Colliders() const;
  const std::vector<PhysicsWheel*>& Wheels() const;

  /// Free for the code that uses this body. Physics does not read this pointer.
  void* owner = nullptr;

  struct Parts;
  Parts& GetParts() const { return *_parts; }

 private:
  bool IsKinematicOrAwake() const;

  std::unique_ptr<Parts> _parts;
};

}  // namespace engine
