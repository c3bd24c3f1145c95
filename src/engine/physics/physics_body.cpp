/*
 * Holds the state of one body and passes it to a Bullet rigid body. Most setters just store a
 * value and mark what has changed; Parts::Refresh later compares this with what Bullet was last
 * told and passes on the differences. The pose belongs to the body's origin, while Bullet places a
 * body by its centre of mass, so `frame` converts between the two. Enter and Leave add the body to
 * a world and take it out, together with its joints.
 */
#include "engine/physics/physics_body.h"

#include <algorithm>

#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

// Longest move that is drawn smoothly, m. After a longer one, the body appears at its new place at
// once.
constexpr float LongestDrawnJump = 5;
constexpr float LeastMass = 0.001f;  // kg; lighter bodies count as this heavy
// Least moment of inertia for each kg, in m². A ball with a radius of 5 cm has about this.
constexpr float LeastInertia = 0.001f;
// Moment of inertia for each kg of a body without colliders, in m². A ball with a radius of 0.5 m
// has this.
constexpr float InertiaWithoutParts = 0.1f;
constexpr float SleepSpeed = 0.1f;  // m/s; slower bodies may fall asleep
constexpr float SleepSpin = 0.15f;  // rad/s; bodies that turn more slowly may fall asleep

btRigidBody::btRigidBodyConstructionInfo StartOf(btCompoundShape& shape) {
  // The mass and inertia of 1 hold until UpdateMassProperties sets the real values. There is no
  // motion state, so poses are passed to Bullet directly.
  btRigidBody::btRigidBodyConstructionInfo info(1, nullptr, &shape, {1, 1, 1});
  info.m_linearSleepingThreshold = SleepSpeed;
  info.m_angularSleepingThreshold = SleepSpin;
  return info;
}

}  // namespace

PhysicsBody::Parts::Parts(PhysicsBody& body)
    : body(body), id(NextPhysicsId()), rigid(StartOf(shape)) {
  rigid.setUserPointer(&body);
  rigid.setUserIndex(1);  // 1: the user pointer is a PhysicsBody, not a PhysicsCollider
  rigid.setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
  rigid.setFlags(BT_DISABLE_WORLD_GRAVITY);  // turns off Bullet's own gravity and gyroscopic forces
}

PhysicsBody::PhysicsBody() : _parts(new Parts(*this)) {}

PhysicsBody::PhysicsBody(PhysicsWorld& world, const Pose& pose) : PhysicsBody() {
  _parts->pose = _parts->settled = _parts->previous = pose;
  Enter(world);
}

// Lets go of colliders, wheels and joints while the body is still in its world. The loops rely on
// Detach and Disconnect taking their entry off the list; otherwise they would not end.
PhysicsBody::~PhysicsBody() {
  while (!_parts->colliders.empty()) _parts->colliders.back()->Detach();
  while (!_parts->wheels.empty()) _parts->wheels.back()->Detach();
  while (!_parts->joints.empty()) _parts->joints.back()->joint->Disconnect();
  Leave();
}

void PhysicsBody::Enter(PhysicsWorld& world) {
  if (_parts->world == &world) return;
  Leave();
  _parts->world = &world;
  // Drops the older poses, so that the body is not drawn gliding in from where it was before it
  // entered.
  _parts->settled = _parts->previous = _parts->pose;
  PhysicsWorld::Parts& worldParts = world.GetParts();
  worldParts.bodies.push_back(this);
  worldParts.triggers.ListChanged();
  worldParts.bullet.addRigidBody(&_parts->rigid, 0, 0);
  _parts->areCollidersChanged = _parts->isPlaceChanged = true;
  _parts->toldMass = 0;
  _parts->Refresh();
  for (PhysicsJoint::Parts* joint : _parts->joints) joint->Refresh();
}

void PhysicsBody::Leave() {
  if (!_parts->world) return;
  PhysicsWorld::Parts& world = _parts->world->GetParts();
  // Bullet's constraints refer to the rigid body, so they are removed before it. The list itself
  // is kept, which lets Enter bring the joints back.
  for (PhysicsJoint::Parts* joint : _parts->joints) joint->Remove();
  for (PhysicsCollider* collider : _parts->colliders) {
    world.contacts.Forget(*collider);
    world.triggers.Forget(*collider);
  }
  world.bullet.removeRigidBody(&_parts->rigid);
  std::erase(world.bodies, this);
  world.triggers.ListChanged();
  _parts->world = nullptr;
}

PhysicsWorld* PhysicsBody::GetWorld() const {
  return _parts->world;
}

const Pose& PhysicsBody::GetPose() const {
  return _parts->pose;
}

void PhysicsBody::SetPose(const Pose& pose) {
  const Quaternion rotation = glm::normalize(pose.rotation);
  // An unchanged pose returns early, so it neither wakes the body nor drops a target set by
  // MoveTo.
  if (pose.position == _parts->pose.position && rotation == _parts->pose.rotation) return;
  // Normalizing spreads a NaN in any component of the rotation to w, so testing w finds it.
  if (!IsFinite(pose.position) || !std::isfinite(rotation.w)) {
    throw std::invalid_argument("A body was put at a place that is not a number");
  }
  // With the settled position at x = 0, a move to x = 4 keeps the previous pose and is drawn
  // smoothly. A move to x = 6 is above the limit of 5 and resets it.
  const bool isJump = Distance(pose.position, _parts->settled.position) > LongestDrawnJump;
  _parts->pose = {pose.position, rotation};
  if (isJump) _parts->settled = _parts->previous = _parts->pose;
  _parts->isPlaceChanged = true;
  _parts->target.reset();
  if (!IsKinematicOrAwake()) WakeUp();
}

void PhysicsBody::Teleport(const Pose& pose) {
  SetPose(pose);
  // SetPose resets these only after a long jump, and not at all if the pose is unchanged, so a
  // short teleport needs this line.
  _parts->settled = _parts->previous = _parts->pose;
}

void PhysicsBody::Shift(Vector3 way) {
  // Moves the older poses and the target by the same amount, so the drawn motion and the way left
  // to the target stay as they were. Unlike SetPose, this does not wake the body.
  for (Pose* pose : {&_parts->pose, &_parts->settled, &_parts->previous}) pose->position += way;
  if (_parts->target) _parts->target->position += way;
  _parts->isPlaceChanged = true;
}

void PhysicsBody::MoveTo(const Pose& pose) {
  if (!IsFinite(pose.position)) {
    throw std::invalid_argument("A body was sent to a place that is not a number");
  }
  // Only stores the target. The pose stays as it is, and a SetPose that changes the pose drops the
  // target again.
  _parts->target = Pose{pose.position, glm::normalize(pose.rotation)};
}

const Pose& PhysicsBody::PreviousPose() const {
  return _parts->previous;
}

void PhysicsBody::SetPreviousPose(const Pose& pose) {
  _parts->previous = pose;
}

// Part 0 gives the previous pose and 1 the present one. From x = 2 to x = 4, a part of 0.25 gives
// x = 2.5.
Pose PhysicsBody::DrawnPose(float part) const {
  return {Lerp(_parts->previous.position, _parts->pose.position, part),
          Lerp(_parts->previous.rotation, _parts->pose.rotation, part)};
}

Vector3 PhysicsBody::CenterOfMass() const {
  // The centre may come from the colliders, so pending changes to them are worked in first.
  if (_parts->areCollidersChanged) _parts->Refresh();
  return _parts->frame.position;
}

void PhysicsBody::SetCenterOfMass(Vector3 local) {
  _parts->frame.position = local;
  _parts->hasOwnCenter = true;
  // The child shapes are placed relative to the centre of mass, so they must be placed again when
  // it moves.
  _parts->areCollidersChanged = true;
}

Vector3 PhysicsBody::Inertia() const {
  // A calculated inertia depends on the mass, so a changed mass also needs a refresh before
  // reading.
  if (_parts->areCollidersChanged || _parts->toldMass != mass) _parts->Refresh();
  return _parts->inertia;
}

void PhysicsBody::SetInertia(Vector3 inertia, Quaternion axes) {
  // Written as a negation so that NaN, which fails every comparison, is refused too.
  if (!(inertia.x > 0 && inertia.y > 0 && inertia.z > 0)) {
    throw std::invalid_argument(fmt::format("Moments of inertia must be above 0 but are {} {} {}",
                                            inertia.x, inertia.y, inertia.z));
  }
  _parts->inertia = inertia;
  // From now on UpdateMassProperties keeps this value, even when the mass or the colliders change.
  _parts->hasOwnInertia = true;
  // The axes turn the frame in which the child shapes are placed, so new axes need a rebuild. If
  // only the moments differ, Refresh notices that by toldInertia.
  if (axes != _parts->frame.rotation) {
    _parts->frame.rotation = axes;
    _parts->areCollidersChanged = true;
  }
}

// Gathers pushes without touching the velocity. They end up in two sums: `force`, which depends on
// the mass, and `velocityChange`, which does not. With a step of 0.02 s, an impulse of 10 N·s
// would be stored as 500 N, and an acceleration of 10 m/s² as a change of 0.2 m/s.
void PhysicsBody::AddForce(Vector3 force, ForceMode mode) {
  switch (mode) {
    case ForceMode::Force:
      _parts->force += force;
      break;
    case ForceMode::Impulse:
      _parts->force += force / PhysicsWorld::StepTime;
      break;
    case ForceMode::VelocityChange:
      _parts->velocityChange += force;
      break;
    case ForceMode::Acceleration:
      _parts->velocityChange += force * PhysicsWorld::StepTime;
      break;
  }
}

void PhysicsBody::AddRelativeForce(Vector3 force, ForceMode mode) {
  AddForce(Rotation() * force, mode);
}

// Works like AddForce, with the sums `torque` and `spinChange`. The torque is in world axes;
// AddRelativeTorque turns it there from the body's axes.
void PhysicsBody::AddTorque(Vector3 torque, ForceMode mode) {
  switch (mode) {
    case ForceMode::Force:
      _parts->torque += torque;
      break;
    case ForceMode::Impulse:
      _parts->torque += torque / PhysicsWorld::StepTime;
      break;
    case ForceMode::VelocityChange:
      _parts->spinChange += torque;
      break;
    case ForceMode::Acceleration:
      _parts->spinChange += torque * PhysicsWorld::StepTime;
      break;
  }
}

void PhysicsBody::AddRelativeTorque(Vector3 torque, ForceMode mode) {
  AddTorque(Rotation() * torque, mode);
}

void PhysicsBody::ForgetForces() {
  _parts->force = _parts->torque = _parts->velocityChange = _parts->spinChange = Zero;
}

Vector3 PhysicsBody::VelocityAt(Vector3 worldPoint) const {
  // The spin acts about the centre of mass, not the origin. At 2 rad/s about z, a point 3 m from
  // the centre along x gets 6 m/s along y on top of the body's velocity.
  return velocity + glm::cross(angularVelocity, worldPoint - WorldCenterOfMass());
}

bool PhysicsBody::IsSleeping() const {
  return !_parts->IsAwake();
}

bool PhysicsBody::IsKinematicOrAwake() const {
  return isKinematic || _parts->IsAwake();
}

void PhysicsBody::WakeUp() {
  // With true, this works for kinematic bodies as well. Bullet keeps the state
  // DISABLE_DEACTIVATION through this call, so bodies that must stay awake are not affected.
  _parts->rigid.activate(true);
}

const std::vector<PhysicsCollider*>& PhysicsBody::Colliders() const {
  return _parts->colliders;
}

const std::vector<PhysicsWheel*>& PhysicsBody::Wheels() const {
  return _parts->wheels;
}

// --- passing changes to Bullet

void PhysicsBody::Parts::Refresh() {
  // The order in this method matters: rebuilding the shape can move the frame, and TellPlace needs
  // the final frame to place the body.
  const bool isToldAnew = toldKinematic != body.isKinematic;
  if (isToldAnew) {
    toldKinematic = body.isKinematic;
    const int flags = rigid.getCollisionFlags() & ~btCollisionObject::CF_KINEMATIC_OBJECT;
    rigid.setCollisionFlags(flags |
                            (body.isKinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
  }
  // Keeps kinematic bodies awake, because others may lie on them. Keeps bodies with wheels awake,
  // because the wheels hold them up.
  const bool staysAwake = body.isKinematic || !wheels.empty();
  if (staysAwake != (rigid.getActivationState() == DISABLE_DEACTIVATION)) {
    // The plain setter of Bullet would not leave DISABLE_DEACTIVATION, so the state is forced.
    rigid.forceActivationState(staysAwake ? DISABLE_DEACTIVATION : ACTIVE_TAG);
  }
  if (toldCollisions != body.detectCollisions) {
    toldCollisions = body.detectCollisions;
    // RebuildShape leaves out the colliders of a body that detects no collisions, so the shape
    // depends on this switch.
    areCollidersChanged = true;
  }
  if (areCollidersChanged) {
    areCollidersChanged = false;
    RebuildShape();
    // A new centre of mass changes Bullet's transform even if the pose has stayed the same.
    isPlaceChanged = true;
  } else if (isToldAnew) {
    MeetAnew();
  }
  if (toldMass != body.mass || toldInertia != inertia) UpdateMassProperties();
  // Freezes a kinematic body that has joints. Otherwise the joints would pull it.
  const uint8_t constraints =
      body.isKinematic && !joints.empty() ? uint8_t(FreezeAll) : body.constraints;
  if (toldConstraints != constraints) {
    toldConstraints = constraints;
    // Bullet multiplies motion along an axis by its factor. With only FreezePositionY set, the
    // linear factor is (1, 0, 1).
    const auto isFree = [&](int bit) { return btScalar(constraints & bit ? 0 : 1); };
    rigid.setLinearFactor(
        {isFree(FreezePositionX), isFree(FreezePositionY), isFree(FreezePositionZ)});
    rigid.setAngularFactor(
        {isFree(FreezeRotationX), isFree(FreezeRotationY), isFree(FreezeRotationZ)});
  }
  if (isPlaceChanged) TellPlace();
  for (PhysicsJoint::Parts* joint : joints) joint->Refresh();
}

void PhysicsBody::Parts::UpdateMassProperties() {
  const float mass = std::max(body.mass, LeastMass);
  // Treats all solids as equally dense, so the centre is the mean of their positions weighted by
  // volume. Volumes of 1 and 3 at x = 0 and x = 4 give a centre at x = 3.
  float volume = 0;
  Vector3 center = Zero;
  for (PhysicsCollider* collider : solids) {
    const PhysicsCollider::Parts& parts = collider->GetParts();
    const float share = VolumeOf(parts.shape, *parts.bullet);
    volume += share;
    center += parts.ShapePose(Pose()).position * share;
  }
  if (!hasOwnCenter) frame.position = volume > 0 ? center / volume : Zero;
  if (!hasOwnInertia) {
    frame.rotation = NoRotation;
    // The centre must be set before this, because InertiaOfSolids measures distances from it.
    inertia = volume > 0 ? InertiaOfSolids(mass / volume) : Vector3(InertiaWithoutParts * mass);
    // Raises the inertia of very thin bodies. Otherwise they would spin endlessly after a touch.
    inertia = glm::max(inertia, Vector3(LeastInertia * mass));
  }
  // Stores the mass as the body has it, not the raised one. Otherwise a mass below LeastMass would
  // look changed at each Refresh.
  toldMass = body.mass;
  toldInertia = inertia;
  rigid.setMassProps(mass, ToBullet(inertia));
  rigid.updateInertiaTensor();
}

// Calculates the moments of inertia of all solids about the body's own axes. This is not exact if
// the body is not symmetrical.
Vector3 PhysicsBody::Parts::InertiaOfSolids(float density) const {
  Vector3 sum = Zero;
  for (PhysicsCollider* collider : solids) {
    const PhysicsCollider::Parts& parts = collider->GetParts();
    const float share = density * VolumeOf(parts.shape, *parts.bullet);  // mass of this solid, kg
    btVector3 own;
    parts.bullet->calculateLocalInertia(share, own);
    const Pose pose = parts.ShapePose(Pose());
    const glm::mat3 turn = glm::mat3_cast(pose.rotation);
    const Vector3 arm = pose.position - frame.position;
    for (int axis = 0; axis < 3; ++axis) {
      // Turns the solid's own moments into the body's axes and keeps just the diagonal of the
      // result.
      for (int i = 0; i < 3; ++i) sum[axis] += own[i] * turn[i][axis] * turn[i][axis];
      // Adds the share from the distance to the centre, by the parallel axis theorem. A solid of 2
      // kg at an arm of (3, 0, 0) adds nothing about x and 18 kg·m² about y and z.
      sum[axis] += share * (glm::dot(arm, arm) - arm[axis] * arm[axis]);
    }
  }
  return sum;
}

void PhysicsBody::Parts::RebuildShape() {
  std::vector<PhysicsCollider*> present;
  int group = 0, mask = 0;
  bool isSame = true;
  for (PhysicsCollider* collider : colliders) {
    const PhysicsCollider::Parts& parts = collider->GetParts();
    if (!parts.isEnabled || parts.isTrigger || !body.detectCollisions) continue;
    present.push_back(collider);
    // The bits of all solids are joined for the whole body. So if one solid can meet a layer, the
    // body passes this coarse test for it.
    group |= int(LayerBit(parts.layer));
    if (world) mask |= int(world->layers.MetBy(parts.layer));
    const int index = int(present.size()) - 1;
    isSame = isSame && index < shape.getNumChildShapes() &&
             shape.getChildShape(index) == parts.bullet.get() && toldLayers[index] == parts.layer;
  }
  isSame = isSame && int(present.size()) == shape.getNumChildShapes();
  solids = std::move(present);
  // Needs the new list of solids, and may move the frame that the child poses below are based on.
  // So it stands between the two.
  UpdateMassProperties();
  reach = 0;
  for (PhysicsCollider* collider : solids) {
    const Bounds bounds = collider->GetParts().BoundsAt(collider->GetParts().ShapePose(Pose()));
    // Takes the farthest corner that the box could have from the body's origin. Bounds from (-1,
    // 0, 0) to (2, 1, 0) give the length of (2, 1, 0), about 2.24.
    reach = std::max(reach, glm::length(glm::max(glm::abs(bounds.min), glm::abs(bounds.max))));
  }
  // The children of the compound are placed relative to the centre of mass. With the centre at y =
  // 1 and no turn, a collider at y = 1.5 becomes a child at y = 0.5.
  const Pose fromFrame = Inverse(frame);
  if (isSame) {
    for (int i = 0; i < int(solids.size()); ++i) {
      // False puts off the update of the bounding box, which is done once after the loop.
      shape.updateChildTransform(i, ToBullet(fromFrame * solids[i]->GetParts().ShapePose(Pose())),
                                 false);
    }
    shape.recalculateLocalAabb();
    return;
  }
  while (shape.getNumChildShapes() > 0) {
    shape.removeChildShapeByIndex(shape.getNumChildShapes() - 1);
  }
  toldLayers.clear();
  for (PhysicsCollider* collider : solids) {
    const PhysicsCollider::Parts& parts = collider->GetParts();
    shape.addChildShape(ToBullet(fromFrame * parts.ShapePose(Pose())), parts.bullet.get());
    toldLayers.push_back(parts.layer);
  }
  // A body outside a world has no proxy.
  if (btBroadphaseProxy* proxy = rigid.getBroadphaseHandle()) {
    proxy->m_collisionFilterGroup = group;
    proxy->m_collisionFilterMask = mask;
  }
  MeetAnew();
}

void PhysicsBody::Parts::MeetAnew() {
  // Makes Bullet drop the pairs found for this body and look for them again under the present
  // settings.
  if (world) world->GetParts().bullet.refreshBroadphaseProxy(&rigid);
  // A sleeping body would not notice that it has lost or gained something to rest on.
  if (!rigid.isActive()) rigid.activate(true);
}

void PhysicsBody::Parts::TellPlace() {
  isPlaceChanged = false;
  const btTransform place = ToBullet(pose * frame);
  rigid.setWorldTransform(place);
  // Both transforms get the same place, so that Bullet does not take the jump between them for
  // motion.
  rigid.setInterpolationWorldTransform(place);
  rigid.updateInertiaTensor();
  // Updates the bounding box now, so that queries find the body at its new place before the next
  // step.
  if (world) world->GetParts().bullet.updateSingleAabb(&rigid);
}

// Gives the angular acceleration that a torque causes, ignoring frozen axes. It turns the torque
// into the axes of the inertia, divides there and turns the result back. Without any rotation, a
// torque of 6 N·m about z and a moment of 2 kg·m² give 3 rad/s².
Vector3 PhysicsBody::Parts::InverseInertiaTimes(Vector3 worldTorque) const {
  const Quaternion axes = pose.rotation * frame.rotation;
  return axes * (glm::conjugate(axes) * worldTorque / inertia);
}

}  // namespace engine
