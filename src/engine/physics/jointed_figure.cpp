#include "engine/physics/jointed_figure.h"

#include <algorithm>

#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

constexpr float WidestJointGap = 0.02f;  // m; wider gaps in a joint are closed after each step
constexpr float LowestCenter = 0.02f;    // least height of a body's centre above the floor, m
// A ray finds the floor below the figure. It starts this many metres above the figure's root,
// because the root may be below the floor.
constexpr float FloorRayStart = 1;
constexpr float FloorRayLength = 30;  // m
// A thin limb turns very easily about its long axis, and would spin. So each of its moments of
// inertia is raised to at least this share of the largest one.
constexpr float LeastInertiaShare = 0.35f;
constexpr float InertiaGain = 3;  // finally, all moments of inertia are multiplied by this

void MoveBy(PhysicsBody& body, Vector3 way) {
  PhysicsBody::Parts& parts = body.GetParts();
  parts.pose.position += way;
  parts.TellPlace();
}

}  // namespace

JointedFigure::JointedFigure(PhysicsWorld& world, PhysicsBody& root, LayerMask floor)
    : _world(world), _floor(floor), _bodies{&root} {
  world.GetParts().figures.push_back(this);
}

JointedFigure::~JointedFigure() {
  std::erase(_world.GetParts().figures, this);
}

PhysicsJoint& JointedFigure::Add(PhysicsBody& body, PhysicsBody& above,
                                 const JointSettings& settings) {
  _bodies.push_back(&body);
  return *_joints.emplace_back(std::make_unique<PhysicsJoint>(body, &above, settings));
}

Vector3 JointedFigure::Velocity() const {
  Vector3 momentum = Zero;
  float mass = 0;
  for (const PhysicsBody* body : _bodies) {
    momentum += body->velocity * body->mass;
    mass += body->mass;
  }
  return momentum / mass;
}

void JointedFigure::SetVelocity(Vector3 velocity) {
  for (PhysicsBody* body : _bodies) body->velocity = velocity;
}

float JointedFigure::WidestGap() const {
  float widest = 0;
  for (const auto& joint : _joints) widest = std::max(widest, Length(joint->Gap()));
  return widest;
}

void JointedFigure::CalmInertia(PhysicsBody& body) {
  const Vector3 inertia = body.Inertia();
  const float least = std::max({inertia.x, inertia.y, inertia.z}) * LeastInertiaShare;
  body.SetInertia(glm::max(inertia, Vector3(least)) * InertiaGain, body.GetParts().frame.rotation);
}

void JointedFigure::AfterStep() {
  // Does nothing while the rider sits on the bike, or while the figure is not in the world.
  if (_bodies.front()->isKinematic || !_bodies.front()->GetWorld()) return;
  JoinUp();
  StayAboveFloor();
}

void JointedFigure::JoinUp() {
  Vector3 shift = Zero;
  float mass = 0;
  for (const PhysicsBody* body : _bodies) mass += body->mass;
  for (const auto& joint : _joints) {
    const Vector3 gap = joint->Gap();
    if (glm::length(gap) < WidestJointGap) continue;
    MoveBy(*joint->Body(), gap);
    shift -= gap * (joint->Body()->mass / mass);
  }
  if (shift == Zero) return;
  for (PhysicsBody* body : _bodies) MoveBy(*body, shift);
}

void JointedFigure::StayAboveFloor() {
  const Vector3 start = _bodies.front()->WorldCenterOfMass() + Up * FloorRayStart;
  const auto floor = _world.Raycast(start, -Up, FloorRayLength, _floor);
  if (!floor) return;
  for (PhysicsBody* body : _bodies) {
    const float height = glm::dot(body->WorldCenterOfMass() - floor->point, floor->normal);
    if (height >= LowestCenter) continue;
    MoveBy(*body, floor->normal * (LowestCenter - height));
    const float sink = glm::dot(body->velocity, floor->normal);
    if (sink < 0) body->velocity -= floor->normal * sink;
  }
}

}  // namespace engine
