/*
 * Runs the simulation in fixed steps on top of Bullet. In a step, the speeds of the bodies are
 * worked out here from forces, gravity, wheels and drag and handed to Bullet, which finds
 * contacts, solves them and moves the bodies; then poses and speeds are read back. During the step
 * Bullet calls back into the functions at the top, which filter pairs and mix materials and find
 * the engine's objects through user pointers. Contacts and triggers are read last, once the poses
 * are final.
 */
#include "engine/physics/physics_world.h"

#include <algorithm>
#include <utility>

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btManifoldResult.h>

#include "engine/log.h"
#include "engine/physics/bullet_parts.h"
#include "engine/physics/wheel_solver.h"

namespace engine {

namespace {

float FrictionOf(const PhysicsCollider& a, const PhysicsCollider& b) {
  const PhysicsMaterial& first = a.Material();
  const PhysicsMaterial& second = b.Material();
  // One side is enough, and this comes before the combine modes, so it overrides both of them.
  if (first.slidesOn & LayerBit(b.Layer()) || second.slidesOn & LayerBit(a.Layer())) return 0;
  // If the two modes differ, the one with the higher enum value wins. For frictions of 0.4 and
  // 0.8, Average gives 0.6, Minimum 0.4, Multiply 0.32 and Maximum 0.8.
  switch (std::max(first.combine, second.combine)) {
    case PhysicsMaterial::Combine::Average:
      return (first.friction + second.friction) / 2;
    case PhysicsMaterial::Combine::Minimum:
      return std::min(first.friction, second.friction);
    case PhysicsMaterial::Combine::Multiply:
      return first.friction * second.friction;
    case PhysicsMaterial::Combine::Maximum:
      return std::max(first.friction, second.friction);
  }
  return 0;
}

// Makes the push between two bodies horizontal, and moves it up or down to their centres. So it
// neither lifts the bodies nor tips them over.
void PushAside(btManifoldPoint& point, const btTransform& a, const btTransform& b) {
  btVector3& normal = point.m_normalWorldOnB;
  normal.setY(0);
  // A vertical normal has no length left here and could not be normalized. The push then goes
  // along x: the normal points from b to a, so it is -1 if a is on the left.
  if (normal.fuzzyZero()) normal.setX(a.getOrigin().x() < b.getOrigin().x() ? -1 : 1);
  normal.normalize();
  const btScalar height = (a.getOrigin().y() + b.getOrigin().y()) / 2;
  point.m_positionWorldOnA.setY(height);
  point.m_positionWorldOnB.setY(height);
  // Bullet recalculates the world points from the local ones when it refreshes a manifold, so the
  // old heights would return without this.
  point.m_localPointA = a.invXform(point.m_positionWorldOnA);
  point.m_localPointB = b.invXform(point.m_positionWorldOnB);
}

// Sets friction and bounce for the two colliders that touch. Without this, Bullet would use one
// value for each whole body.
bool MixMaterials(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int indexA,
                  const btCollisionObjectWrapper* b, int, int indexB) {
  const PhysicsCollider* first = ColliderOf(*a->getCollisionObject(), indexA);
  const PhysicsCollider* second = ColliderOf(*b->getCollisionObject(), indexB);
  if (!first || !second) return true;
  point.m_combinedFriction = FrictionOf(*first, *second);
  point.m_combinedRestitution = first->Material().bounce * second->Material().bounce;
  if (first->Material().pushesAside & LayerBit(second->Layer()) ||
      second->Material().pushesAside & LayerBit(first->Layer()))
    PushAside(point, a->getCollisionObject()->getWorldTransform(),
              b->getCollisionObject()->getWorldTransform());
  return true;
}

// True if these parts of two bodies can collide.
bool DoPartsMeet(const btCollisionShape* a, const btCollisionShape* b) {
  const auto* first = static_cast<const PhysicsCollider*>(a->getUserPointer());
  const auto* second = static_cast<const PhysicsCollider*>(b->getUserPointer());
  // A shape without a collider stands for a whole body. Returns true, so that Bullet asks again for
  // each part of the body.
  if (!first || !second) return true;
  // Either body will do, since it only leads to the world's layers, but at least one of the two
  // colliders must have one.
  const PhysicsBody* body = first->Body() ? first->Body() : second->Body();
  return first->GetParts().CanMeet(second->GetParts(), body->GetWorld()->layers);
}

/// Gives a kinematic body the speed with which it reaches its target in this step.
void MoveToTarget(PhysicsBody::Parts& parts) {
  PhysicsBody& body = parts.body;
  if (parts.target) {
    body.velocity = (parts.target->position - parts.pose.position) / PhysicsWorld::StepTime;
    const Quaternion turn = parts.target->rotation * glm::conjugate(parts.pose.rotation);
    body.angularVelocity = glm::axis(turn) * (DeltaAngle(0, glm::angle(turn) * RadiansToDegrees) *
                                              DegreesToRadians / PhysicsWorld::StepTime);
  } else if (parts.wasMoved) {
    // Clears the speed left over from the last target, once. In later steps without a target, a
    // speed set by the game is kept.
    body.velocity = body.angularVelocity = Zero;
  }
  parts.wasMoved = parts.target.has_value();
  body.ForgetForces();
}

}  // namespace

// User index 1 marks objects whose user pointer is a PhysicsBody. On the others ColliderOf() reads
// it as a PhysicsCollider, so index and pointer must be set together.
PhysicsBody* BodyOf(const btCollisionObject& object) {
  return object.getUserIndex() == 1 ? static_cast<PhysicsBody*>(object.getUserPointer()) : nullptr;
}

PhysicsCollider* ColliderOf(const btCollisionObject& object, int childIndex) {
  const PhysicsBody* body = BodyOf(object);
  if (!body) return static_cast<PhysicsCollider*>(object.getUserPointer());
  const auto& solids = body->GetParts().solids;
  if (solids.empty()) return nullptr;
  // The solids must be in the same order as the child shapes. An index outside the list, such as
  // -1 for a shape without children, gives the first solid.
  return solids[childIndex >= 0 && childIndex < int(solids.size()) ? childIndex : 0];
}

// This filter replaces Bullet's own test of groups and masks, so both directions are checked here.
// Pairs without a dynamic object are dropped too.
bool PairFilter::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const {
  if (!(a->m_collisionFilterGroup & b->m_collisionFilterMask)) return false;
  if (!(b->m_collisionFilterGroup & a->m_collisionFilterMask)) return false;
  return !static_cast<btCollisionObject*>(a->m_clientObject)->isStaticOrKinematicObject() ||
         !static_cast<btCollisionObject*>(b->m_clientObject)->isStaticOrKinematicObject();
}

// Bullet calls this after solving the contacts, so the limit also covers spin gained from hits in
// this step. The axis of the spin stays the same.
void BulletWorld::integrateTransforms(btScalar seconds) {
  for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
    btRigidBody& rigid = *m_nonStaticRigidBodies[i];
    const float most = static_cast<PhysicsBody*>(rigid.getUserPointer())->maxAngularVelocity;
    rigid.setAngularVelocity(ToBullet(ClampLength(FromBullet(rigid.getAngularVelocity()), most)));
  }
  btDiscreteDynamicsWorld::integrateTransforms(seconds);
}

PhysicsWorld::Parts::Parts(PhysicsWorld& world) : world(world) {
  // These three callbacks are globals in Bullet, shared by all worlds. They therefore keep no
  // world of their own and start from the objects passed to them.
  gContactAddedCallback = MixMaterials;
  gCompoundChildShapePairCallback = DoPartsMeet;
  gCompoundCompoundChildShapePairCallback = DoPartsMeet;
  broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
  bullet.setGravity({0, 0, 0});          // PhysicsWorld adds gravity itself
  bullet.setForceUpdateAllAabbs(false);  // objects that do not move keep their bounds
}

// Both loops end only because Leave() and Detach() take the object out of its list. This runs
// before the members of Parts are destroyed, so the Bullet world still exists.
PhysicsWorld::Parts::~Parts() {
  while (!bodies.empty()) bodies.back()->Leave();
  while (!still.empty()) still.back()->Detach();
}

PhysicsWorld::PhysicsWorld() : _parts(new Parts(*this)) {}
// Defined here because the unique_ptr needs the full type of Parts to delete it.
PhysicsWorld::~PhysicsWorld() = default;

const std::vector<Contact>& PhysicsWorld::Contacts() const {
  return _parts->contacts.contacts;
}
const std::vector<TriggerTouch>& PhysicsWorld::TriggerTouches() const {
  return _parts->triggers.touches;
}
const std::vector<PhysicsBody*>& PhysicsWorld::Bodies() const {
  return _parts->bodies;
}

void PhysicsWorld::Step() {
  Parts& parts = *_parts;
  ++parts.stepCount;
  parts.Refresh();
  // Updates kinematic bodies first, because wheels need the speed of the ground under them.
  for (PhysicsBody* body : parts.bodies) {
    if (body->isKinematic) parts.Push(body->GetParts());
  }
  for (PhysicsBody* body : parts.bodies) {
    if (!body->isKinematic) parts.Push(body->GetParts());
  }
  parts.StopFastBodies();
  parts.bullet.stepSimulation(StepTime, 0);  // 0: exactly one step
  for (PhysicsBody* body : parts.bodies) parts.ReadBack(body->GetParts());
  for (JointedFigure* figure : parts.figures) figure->AfterStep();
  // Comes after the figures, so that the settled pose includes what AfterStep() changed, and
  // before the triggers, which need the previous pose to check the path.
  for (PhysicsBody* body : parts.bodies) parts.Settle(body->GetParts());
  parts.contacts.Read(parts.dispatcher, parts.stepCount);
  parts.triggers.Read(*this);
}

void PhysicsWorld::Parts::Refresh() {
  // Must come before the loop, because it marks the colliders of the bodies as changed and the
  // loop then handles that in the same step.
  if (layerRevision != world.layers.Revision()) RefreshLayers();
  for (PhysicsBody* body : bodies) body->GetParts().Refresh();
}

void PhysicsWorld::Parts::RefreshLayers() {
  layerRevision = world.layers.Revision();
  for (PhysicsCollider* collider : still) collider->GetParts().PlaceStill();
  for (PhysicsBody* body : bodies) {
    body->GetParts().toldLayers.assign(body->GetParts().toldLayers.size(), -1);
    body->GetParts().areCollidersChanged = true;
  }
}

void PhysicsWorld::Parts::Push(PhysicsBody::Parts& parts) {
  PhysicsBody& body = parts.body;
  if (body.isKinematic) {
    MoveToTarget(parts);
  } else if (!parts.IsAwake()) {
    // Gravity does not count as a disturbance, or no body could stay asleep. A new velocity does,
    // because ReadBack() sets the velocity of sleeping bodies to zero.
    const bool isDisturbed = body.velocity != Zero || body.angularVelocity != Zero ||
                             parts.force != Zero || parts.torque != Zero ||
                             parts.velocityChange != Zero || parts.spinChange != Zero;
    if (!isDisturbed) return;
    body.WakeUp();
  }

  Vector3 velocity = body.velocity;
  Vector3 spin = body.angularVelocity;
  // One invalid number makes the whole sum invalid, so a single test covers all six vectors.
  if (!IsFinite(velocity + spin + parts.force + parts.torque + parts.velocityChange +
                parts.spinChange)) {
    // Stops the body. Otherwise the invalid number would spread to every body that it touches.
    log::Error("A body of {} kg was pushed by a force that is not a number; it was stopped",
               body.mass);
    velocity = spin = body.velocity = body.angularVelocity = Zero;
    body.ForgetForces();
  }
  if (!body.isKinematic) {
    // A force acts for the whole step: 500 N on 1000 kg add 500 * 0.02 / 1000 = 0.01 m/s. A
    // velocity change is added in full, whatever the mass.
    velocity += parts.force * (StepTime / body.mass) + parts.velocityChange;
    if (body.useGravity) velocity += world.gravity * StepTime;
    spin += parts.InverseInertiaTimes(parts.torque) * StepTime + parts.spinChange;
    if (!parts.wheels.empty()) WheelSolver::Solve(*this, parts, velocity, spin);
    // A drag of 0.5 leaves 0.99 of the speed. Above 50 the factor would be negative and turn the
    // body back, so it stops at 0.
    velocity *= std::max(0.f, 1 - body.drag * StepTime);
    spin *= std::max(0.f, 1 - body.angularDrag * StepTime);
    // Bullet does not apply these factors in setLinearVelocity() and setAngularVelocity(), so
    // locked axes would move without this.
    velocity *= FromBullet(parts.rigid.getLinearFactor());
    spin *= FromBullet(parts.rigid.getAngularFactor());
    body.ForgetForces();
  }
  // Keeps the speeds from before the solver changes them.
  parts.velocityBefore = velocity;
  parts.spinBefore = spin;
  parts.rigid.setLinearVelocity(ToBullet(velocity));
  parts.rigid.setAngularVelocity(ToBullet(spin));
}

void PhysicsWorld::Parts::ReadBack(PhysicsBody::Parts& parts) {
  PhysicsBody& body = parts.body;
  if (body.isKinematic) {
    if (parts.target) {
      // Takes the exact target instead of Bullet's result, so no rounding error builds up. The
      // exchange clears the target, so it serves for one step.
      parts.pose = *std::exchange(parts.target, std::nullopt);
      parts.TellPlace();
    }
  } else if (parts.IsAwake()) {
    // The rigid body is placed at pose * frame, so the inverse of frame gives the pose back.
    parts.pose = FromBullet(parts.rigid.getWorldTransform()) * Inverse(parts.frame);
    parts.pose.rotation = glm::normalize(parts.pose.rotation);
    body.velocity = FromBullet(parts.rigid.getLinearVelocity());
    body.angularVelocity = FromBullet(parts.rigid.getAngularVelocity());
  } else {
    body.velocity = body.angularVelocity = Zero;
  }
}

void PhysicsWorld::Parts::Settle(PhysicsBody::Parts& parts) {
  // The old value comes from settled, because pose already holds the result of this step.
  parts.previous = parts.settled;
  parts.settled = parts.pose;
}

}  // namespace engine
