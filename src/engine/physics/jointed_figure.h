// Keeps the parts of a figure, such as a thrown rider, together and above the road. Each part is a
// body. At 100 m/s, the joints alone would come apart, and limbs would sink into the ground. So
// each step closes the joints, from the root outwards, and lifts all bodies that are below the
// floor.
//
//   JointedFigure rider(world, pelvis, LayerBit(road));
//   rider.Add(chest, pelvis, JointSettings::Cone(…));     // from the pelvis outwards
//   rider.SetVelocity(bikeVelocity);
#pragma once
#include <memory>
#include <vector>

#include "engine/physics/layers.h"
#include "engine/physics/physics_joint.h"

namespace engine {

class PhysicsWorld;

class JointedFigure {
 public:
  JointedFigure(PhysicsWorld& world, PhysicsBody& root, LayerMask floor);
  ~JointedFigure();
  JointedFigure(const JointedFigure&) = delete;

  /// Adds a body and joins it to `above`, which is the root or a body added before. Both bodies
  /// must already be in their places.
  PhysicsJoint& Add(PhysicsBody& body, PhysicsBody& above, const JointSettings& settings);

  /// Returns the velocity of the centre of mass.
  Vector3 Velocity() const;
  /// Sets the velocity of all bodies. Do not push a single body, because that would tear the figure
  /// apart.
  void SetVelocity(Vector3 velocity);

  const std::vector<PhysicsBody*>& Bodies() const { return _bodies; }
  /// Returns the largest gap in a joint, in metres.
  float WidestGap() const;

  /// Raises the inertia of a body and makes it more equal in all directions. Without this, thin
  /// limbs would spin and shake.
  static void CalmInertia(PhysicsBody& body);

 private:
  friend class PhysicsWorld;

  void AfterStep();
  void JoinUp();
  void StayAboveFloor();

  PhysicsWorld& _world;
  LayerMask _floor;
  std::vector<PhysicsBody*> _bodies;
  std::vector<std::unique_ptr<PhysicsJoint>> _joints;  // sorted from the root outwards
};

}  // namespace engine
