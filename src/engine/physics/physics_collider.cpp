/*
 * Keeps colliders and their Bullet shapes in step. A placed collider belongs either to a body or
 * to a world, and both ways of placing it detach it first. With a body, a change of shape, pose,
 * layer or state sets a flag on that body, whose Refresh brings Bullet up to date. Without a body,
 * the collider owns a Bullet object, which such a change removes and makes anew at once. Detach
 * has to undo both, because bodies, worlds and Bullet hold plain pointers to colliders and shapes.
 */
#include "engine/physics/physics_collider.h"

#include <algorithm>

#include "engine/log.h"
#include "engine/physics/bullet_parts.h"

namespace engine {

// Ids start at 1 and rise in the order of creation, which lets queries sort by them.
uint32_t NextPhysicsId() {
  static uint32_t last = 0;
  return ++last;
}

namespace {

/// Creates a shape for collisions and warns if it is too long. Shapes for queries may be long.
std::unique_ptr<btCollisionShape> MakeTouchable(const ColliderShape& shape,
                                                PhysicsCollider& collider) {
  constexpr float LongestBox = 100;  // m; objects would sink into longer boxes
  const Vector3 size = glm::abs(shape.size);
  if (shape.kind == ColliderShape::Kind::Box && std::max({size.x, size.y, size.z}) > LongestBox) {
    log::Warning(
        "A box collider of {} x {} x {} m lets things sink in: use a mesh, a plane or "
        "several boxes of at most {} m",
        size.x, size.y, size.z, LongestBox);
  }
  auto bullet = MakeBulletShape(shape);
  bullet->setUserPointer(&collider);
  return bullet;
}

}  // namespace

PhysicsCollider::PhysicsCollider(const ColliderShape& shape)
    : _parts(new Parts{.collider = *this, .id = NextPhysicsId(), .shape = shape}) {
  _parts->bullet = MakeTouchable(shape, *this);
}

PhysicsCollider::PhysicsCollider(PhysicsWorld& world, const ColliderShape& shape, const Pose& pose)
    : PhysicsCollider(shape) {
  StandIn(world, pose);
}

PhysicsCollider::PhysicsCollider(PhysicsBody& body, const ColliderShape& shape,
                                 const Pose& localPose)
    : PhysicsCollider(shape) {
  // If this throws for a mesh, the delegated constructor has already finished, so the destructor
  // runs and frees the parts.
  AttachTo(body, localPose);
}

PhysicsCollider::~PhysicsCollider() {
  // Ignore enters each collider in the other's list, so this loop reaches every list that holds
  // this collider. None of them is the list being walked, because a collider never ignores itself.
  for (PhysicsCollider* other : _parts->ignored) std::erase(other->_parts->ignored, this);
  Detach();
}

void PhysicsCollider::AttachTo(PhysicsBody& body, const Pose& localPose) {
  // Checked before Detach, so that a refused shape leaves the collider where it was.
  if (!_parts->shape.IsConvex()) {
    throw std::invalid_argument("A mesh or plane collider cannot move with a body: use a hull");
  }
  Detach();
  _parts->body = &body;
  _parts->local = localPose;
  body.GetParts().colliders.push_back(this);
  _parts->Changed();
}

void PhysicsCollider::StandIn(PhysicsWorld& world, const Pose& pose) {
  // Clears the body too, which makes Changed take its branch for still colliders and place the
  // object at once. Meshes and planes are accepted here.
  Detach();
  _parts->world = &world;
  _parts->local = pose;
  world.GetParts().still.push_back(this);
  _parts->Changed();
}

void PhysicsCollider::Detach() {
  // Read first, because the pointers are cleared below. It is null for an unplaced collider and
  // for a body outside any world.
  PhysicsWorld* world = _parts->body ? _parts->body->GetWorld() : _parts->world;
  if (_parts->body) {
    PhysicsBody::Parts& body = _parts->body->GetParts();
    std::erase(body.colliders, this);
    body.areCollidersChanged = true;
    body.Refresh();  // from here on, Bullet no longer uses the old shape
  }
  if (_parts->world) {
    _parts->TakeAwayStill();
    std::erase(_parts->world->GetParts().still, this);
  }
  if (world) {
    world->GetParts().contacts.Forget(*this);
    world->GetParts().triggers.Forget(*this);
  }
  _parts->body = nullptr;
  _parts->world = nullptr;
}

bool PhysicsCollider::IsPlaced() const {
  return _parts->body || _parts->world;
}

const ColliderShape& PhysicsCollider::Shape() const {
  return _parts->shape;
}

void PhysicsCollider::SetShape(const ColliderShape& shape) {
  if (_parts->body && !shape.IsConvex()) {
    throw std::invalid_argument("A mesh or plane collider cannot move with a body: use a hull");
  }
  auto old = std::move(_parts->bullet);  // keeps the old shape alive until Bullet has the new one
  _parts->shape = shape;
  _parts->bullet = MakeTouchable(shape, *this);
  // Without a body, this replaces the Bullet object at once. With a body it only sets a flag, so
  // Refresh follows before the old shape is freed at the end of this method.
  _parts->Moved();
  if (_parts->body) _parts->body->GetParts().Refresh();
}

void PhysicsCollider::SetLocalPose(const Pose& pose) {
  if (pose.position == _parts->local.position && pose.rotation == _parts->local.rotation) return;
  _parts->local = pose;
  _parts->Moved();
}

bool PhysicsCollider::IsEnabled() const {
  return _parts->isEnabled;
}

void PhysicsCollider::SetEnabled(bool enabled) {
  if (_parts->isEnabled == enabled) return;
  _parts->isEnabled = enabled;
  _parts->Changed();
}

bool PhysicsCollider::IsTrigger() const {
  return _parts->isTrigger;
}

void PhysicsCollider::SetTrigger(bool trigger) {
  if (_parts->isTrigger == trigger) return;
  if (trigger && !_parts->shape.IsConvex()) {
    throw std::invalid_argument("A mesh or plane collider cannot be a trigger: use a hull or box");
  }
  _parts->isTrigger = trigger;
  _parts->Changed();
}

int PhysicsCollider::Layer() const {
  return _parts->layer;
}

void PhysicsCollider::SetLayer(int layer) {
  if (layer < 0 || layer >= Layers::Count) {
    throw std::out_of_range(fmt::format("Layer {} wanted, but they are 0 to 31", layer));
  }
  if (_parts->layer == layer) return;
  _parts->layer = layer;
  // Bullet takes the layer bits when an object is added, so a still collider needs a new object
  // for a new layer.
  _parts->Changed();
}

const PhysicsMaterial& PhysicsCollider::Material() const {
  return _parts->material;
}

void PhysicsCollider::SetMaterial(const PhysicsMaterial& material) {
  // Nothing is rebuilt: PlaceStill gives Bullet no friction or bounce, only the flag that asks for
  // a material callback.
  _parts->material = material;
}

void PhysicsCollider::Ignore(PhysicsCollider& other, bool ignore) {
  // Ignoring is mutual, so one list answers for both. The early return keeps an entry from being
  // added twice.
  const bool isIgnored = std::ranges::count(_parts->ignored, &other);
  if (isIgnored == ignore || &other == this) return;
  for (auto [from, to] : {std::pair(this, &other), std::pair(&other, this)}) {
    if (ignore) {
      from->_parts->ignored.push_back(to);
    } else {
      std::erase(from->_parts->ignored, to);
    }
    if (from->_parts->body) from->_parts->body->GetParts().MeetAnew();
  }
}

PhysicsBody* PhysicsCollider::Body() const {
  return _parts->body;
}

Bounds PhysicsCollider::WorldBounds() const {
  return _parts->BoundsAt(_parts->ShapePose());
}

Bounds PhysicsCollider::Parts::BoundsAt(const Pose& shapePose) const {
  btVector3 low, high;
  bullet->getAabb(ToBullet(shapePose), low, high);
  return {FromBullet(low), FromBullet(high)};
}

bool PhysicsCollider::Parts::CanMeet(const Parts& other, const Layers& layers) const {
  return layers.Meet(layer, other.layer) &&
         (ignored.empty() || !std::ranges::count(ignored, &other.collider));
}

void PhysicsCollider::Parts::Changed() {
  if (body) {
    body->GetParts().areCollidersChanged = true;
    if (PhysicsWorld* in = body->GetWorld()) in->GetParts().triggers.ListChanged();
  } else if (world) {
    PlaceStill();
    world->GetParts().triggers.ListChanged();
  }
}

// Unlike Changed, this leaves the triggers alone for a body, since a new pose or shape does not
// alter which colliders there are.
void PhysicsCollider::Parts::Moved() {
  if (body)
    body->GetParts().areCollidersChanged = true;
  else
    Changed();
}

void PhysicsCollider::Parts::PlaceStill() {
  TakeAwayStill();
  // A trigger or disabled collider gets no object and no entry in stillSolids. Queries look for
  // triggers in the world's list `still` instead.
  if (!isEnabled || isTrigger) return;
  object = std::make_unique<btCollisionObject>();
  object->setCollisionShape(bullet.get());
  object->setWorldTransform(ToBullet(ShapePose()));
  object->setUserPointer(&collider);
  object->setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT |
                            btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
  // Marks the object as sleeping, so that Bullet does not update its bounds in each step.
  object->setActivationState(ISLAND_SLEEPING);
  PhysicsWorld::Parts& parts = world->GetParts();
  parts.bullet.addCollisionObject(object.get(), int(LayerBit(layer)),
                                  int(world->layers.MetBy(layer)));
  // The bounds are stored once for VisitStill. They stay right because a new pose or shape passes
  // through here again.
  parts.stillSolids.push_back({BoundsAt(ShapePose()), &collider});
}

void PhysicsCollider::Parts::TakeAwayStill() {
  if (!object) return;
  PhysicsWorld::Parts& parts = world->GetParts();
  parts.bullet.removeCollisionObject(object.get());
  object.reset();
  std::erase_if(parts.stillSolids, [this](const PhysicsWorld::Parts::StillSolid& solid) {
    return solid.collider == &collider;
  });
}

}  // namespace engine
