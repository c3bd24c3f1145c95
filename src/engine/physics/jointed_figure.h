// Keeps a thrown figure whole and above the road. At 100 m/s the joints alone are torn open and
// limbs go through the ground; so after every step the figure is joined up from its root outwards,
// and what went below the floor is put back.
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

  /// `above` is the root or was added before. Both must stand as they are joined.
  PhysicsJoint& Add(PhysicsBody& body, PhysicsBody& above, const JointSettings& settings);

  /// That of its centre of mass.
  Vector3 Velocity() const;
  /// To all bodies alike: pushing one alone would tear the figure.
  void SetVelocity(Vector3 velocity);

  const std::vector<PhysicsBody*>& Bodies() const { return _bodies; }
  /// The widest open joint, m.
  float WidestGap() const;

  /// Thin limbs spin up and shake; this makes the body's inertia rounder and larger.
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
