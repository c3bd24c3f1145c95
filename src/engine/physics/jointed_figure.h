// Keeps a figure of several bodies together and above the road, such as a thrown rider. At 100 m/s
// the joints alone would come apart, and limbs would sink into the ground. So each step closes the
// joints, from the root outwards, and lifts what is below the floor.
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

  /// Adds a body. `above` is the root or a body that was added before. Both must already be in
  /// their places.
  PhysicsJoint& Add(PhysicsBody& body, PhysicsBody& above, const JointSettings& settings);

  /// Velocity of the centre of mass.
  Vector3 Velocity() const;
  /// Sets the velocity of all bodies. Don't push only one, because that would tear the figure
  /// apart.
  void SetVelocity(Vector3 velocity);

  const std::vector<PhysicsBody*>& Bodies() const { return _bodies; }
  /// Largest gap in a joint, m.
  float WidestGap() const;

  /// Raises the inertia of a body and makes it more even. Thin limbs would otherwise spin and
  /// shake.
  static void CalmInertia(PhysicsBody& body);

 private:
  friend class PhysicsWorld;

  void AfterStep();
  void JoinUp();
  void StayAboveFloor();

  PhysicsWorld& _world;
  LayerMask _floor;
  std::vector<PhysicsBody*> _bodies;
  std::vector<std::unique_ptr<PhysicsJoint>> _joints;  // from the root outwards
};

}  // namespace engine
