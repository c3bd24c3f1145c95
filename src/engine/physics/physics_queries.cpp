// Queries in the physics world: rays, moved shapes (sweeps) and resting shapes (overlaps).
//
// Queries pass no changes to Bullet. Its contacts depend on the order in which it learns of
// changes, so a query in between would change how things move.
#include <algorithm>

#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

bool Overlap(const btBroadphaseProxy& thing, const Bounds& bounds) {
  const btVector3 &low = thing.m_aabbMin, &high = thing.m_aabbMax;
  return low.z() <= bounds.max.z && high.z() >= bounds.min.z && low.x() <= bounds.max.x &&
         high.x() >= bounds.min.x && low.y() <= bounds.max.y && high.y() >= bounds.min.y;
}

// Calls `visit` for all solid colliders without a body that touch the given bounds. A road has only
// about a hundred of them, so comparing z first is faster than Bullet's tree.
template <class Visit>
void VisitStill(const PhysicsWorld::Parts& world, const Bounds& bounds, Visit visit) {
  for (const PhysicsWorld::Parts::StillSolid& solid : world.stillSolids)
    if (solid.bounds.min.z <= bounds.max.z && solid.bounds.max.z >= bounds.min.z &&
        solid.bounds.Touches(bounds))
      visit(*solid.collider);
}

// Calls `visit` for all solid colliders that touch the given bounds, with and without a body.
template <class Visit>
void VisitInBounds(const PhysicsWorld::Parts& world, const Bounds& bounds, Visit visit) {
  for (const PhysicsBody* body : world.bodies) {
    const PhysicsBody::Parts& parts = body->GetParts();
    // Bullet's stored bounds of a body serve only while Bullet knows its current place. Otherwise
    // the bounds come from the collider poses, since a query must not update Bullet.
    if (parts.ArePlacesTold()) {
      if (parts.solids.empty() || !Overlap(*parts.rigid.getBroadphaseHandle(), bounds)) continue;
      // The bounds enclose the whole body, so this can hand over colliders that lie outside the
      // asked bounds. Visitors must test the shape itself.
      for (PhysicsCollider* collider : parts.solids) visit(*collider);
    } else {
      for (PhysicsCollider* collider : parts.colliders)
        if (collider->GetParts().IsSolid() && collider->WorldBounds().Touches(bounds))
          visit(*collider);
    }
  }
  VisitStill(world, bounds, visit);
}

// Calls `visit` for the triggers whose bounds touch the given ones. It walks all colliders of the
// bodies and the world, because stillSolids holds no triggers.
template <class Visit>
void VisitTriggers(const PhysicsWorld::Parts& world, const Bounds& bounds, Visit visit) {
  const auto look = [&](PhysicsCollider& collider) {
    if (collider.IsTrigger() && collider.GetParts().IsPresent() &&
        collider.WorldBounds().Touches(bounds)) {
      visit(collider);
    }
  };
  for (PhysicsBody* body : world.bodies) {
    for (PhysicsCollider* collider : body->Colliders()) look(*collider);
  }
  for (PhysicsCollider* collider : world.still) look(*collider);
}

// Covers the start, the end and the space between. Minimum and maximum are needed for a way in a
// negative direction: bounds from -0.5 to 0.5 that go -3 become -3.5 to 0.5.
Bounds AlongWay(Bounds bounds, Vector3 way) {
  return {glm::min(bounds.min, bounds.min + way), glm::max(bounds.max, bounds.max + way)};
}

bool IsIn(const PhysicsCollider& collider, LayerMask mask) {
  return mask & LayerBit(collider.Layer());
}

// `fraction` is the part of the way before the hit: 0.25 of a 20 m way gives a distance of 5 m.
RayHit MakeHit(PhysicsCollider& collider, const ShapeHit& hit, Vector3 from, Vector3 way) {
  return {&collider, collider.Body(), from + way * hit.fraction, hit.normal,
          glm::length(way) * hit.fraction};
}

struct QueryShape {
  explicit QueryShape(const ColliderShape& shape) : bullet(MakeBulletShape(shape)) {
    // Convex relies on this check for its cast. The shape already made is freed when the
    // constructor throws.
    if (!shape.IsConvex()) throw std::invalid_argument("Only convex forms can be asked with");
  }
  const btConvexShape& Convex() const { return static_cast<const btConvexShape&>(*bullet); }
  Bounds BoundsAt(const Pose& pose) const {
    btVector3 low, high;
    bullet->getAabb(ToBullet(pose), low, high);
    return {FromBullet(low), FromBullet(high)};
  }
  std::unique_ptr<btCollisionShape> bullet;
};

}  // namespace

std::optional<RayHit> PhysicsWorld::Raycast(Vector3 from, Vector3 direction, float length,
                                            LayerMask mask, Triggers triggers) const {
  const Vector3 way = Normalized(direction) * length;
  std::optional<RayHit> nearest;
  float farthest = 1;
  const auto look = [&](PhysicsCollider& collider) {
    if (!IsIn(collider, mask)) return;
    const PhysicsCollider::Parts& parts = collider.GetParts();
    const auto hit = RayAgainst(*parts.bullet, parts.ShapePose(), from, from + way, farthest);
    // Each hit shortens the ray for the colliders that follow. With hits at 0.6, 0.3 and 0.5,
    // `farthest` falls to 0.6 and then 0.3, and the third is dropped. At equal fractions the later
    // one wins.
    if (!hit || hit->fraction > farthest) return;
    farthest = hit->fraction;
    nearest = MakeHit(collider, *hit, from, way);
  };
  const Bounds bounds = AlongWay({from, from}, way);
  VisitInBounds(*_parts, bounds, look);
  if (triggers == Triggers::Include) VisitTriggers(*_parts, bounds, look);
  return nearest;
}

std::vector<RayHit> PhysicsWorld::RaycastAll(Vector3 from, Vector3 direction, float length,
                                             LayerMask mask, Triggers triggers) const {
  const Vector3 way = Normalized(direction) * length;
  std::vector<RayHit> hits;
  const auto look = [&](PhysicsCollider& collider) {
    if (!IsIn(collider, mask)) return;
    const PhysicsCollider::Parts& parts = collider.GetParts();
    // The limit stays at 1, so that a near hit hides none behind it. A collider gives at most one
    // hit.
    const auto hit = RayAgainst(*parts.bullet, parts.ShapePose(), from, from + way, 1);
    if (hit) hits.push_back(MakeHit(collider, *hit, from, way));
  };
  const Bounds bounds = AlongWay({from, from}, way);
  VisitInBounds(*_parts, bounds, look);
  if (triggers == Triggers::Include) VisitTriggers(*_parts, bounds, look);
  // Colliders hit at the same distance are ordered by id, so the result does not depend on the
  // order of the search.
  std::ranges::sort(hits, {}, [](const RayHit& hit) {
    return std::pair(hit.distance, hit.collider->GetParts().id);
  });
  return hits;
}

std::optional<RayHit> PhysicsWorld::Sweep(const ColliderShape& shape, const Pose& from, Vector3 way,
                                          LayerMask mask, Triggers triggers) const {
  const QueryShape moving(shape);
  // This is the pose of the shape's centre. From {0, 1, 0} unturned, a shape with its centre at
  // {0, 0.45, 0} starts at {0, 1.45, 0}. The rotation stays the same on the way.
  const Pose start{from.PointToWorld(shape.center), from.rotation};
  std::optional<RayHit> nearest;
  float farthest = 1;
  const auto look = [&](PhysicsCollider& collider) {
    if (!IsIn(collider, mask)) return;
    const PhysicsCollider::Parts& parts = collider.GetParts();
    const auto hit = SweepAgainst(moving.Convex(), start, way, *parts.bullet, parts.ShapePose());
    if (!hit || hit->fraction > farthest) return;
    farthest = hit->fraction;
    // The position in the hit is that of the shape's centre at the moment of touch, not the point
    // of contact.
    nearest = MakeHit(collider, *hit, start.position, way);
  };
  const Bounds bounds = AlongWay(moving.BoundsAt(start), way);
  VisitInBounds(*_parts, bounds, look);
  if (triggers == Triggers::Include) VisitTriggers(*_parts, bounds, look);
  return nearest;
}

std::vector<PhysicsCollider*> PhysicsWorld::Overlap(const ColliderShape& shape, const Pose& pose,
                                                    LayerMask mask, Triggers triggers) const {
  const QueryShape asked(shape);
  const Pose place{pose.PointToWorld(shape.center), pose.rotation};
  std::vector<PhysicsCollider*> found;
  const auto look = [&](PhysicsCollider& collider) {
    const PhysicsCollider::Parts& parts = collider.GetParts();
    if (IsIn(collider, mask) && DoOverlap(*asked.bullet, place, *parts.bullet, parts.ShapePose())) {
      found.push_back(&collider);
    }
  };
  const Bounds bounds = asked.BoundsAt(place);
  VisitInBounds(*_parts, bounds, look);
  if (triggers == Triggers::Include) VisitTriggers(*_parts, bounds, look);
  std::ranges::sort(found, {}, [](PhysicsCollider* collider) { return collider->GetParts().id; });
  return found;
}

// Compares bounds only, with no regard to exact shapes or layers. Triggers and disabled colliders
// are not found, because PlaceStill leaves them out.
std::vector<PhysicsCollider*> FindStill(const PhysicsWorld::Parts& world, const Bounds& bounds) {
  std::vector<PhysicsCollider*> found;
  VisitStill(world, bounds, [&](PhysicsCollider& collider) { found.push_back(&collider); });
  return found;
}

// Finds the nearest solid surface along the ray, like Raycast, but never asks triggers and takes
// its mask from the layers that `layer` meets.
std::optional<RayHit> WheelRay(const PhysicsWorld::Parts& world, const PhysicsBody& body,
                               Vector3 from, Vector3 down, float length, int layer,
                               const SurfaceFilter& filter) {
  const LayerMask mask = world.world.layers.MetBy(layer);
  // `down` is not normalized here, so it must have length 1 for `length` to be in metres. A
  // fraction of 0.8 on 0.5 m then gives a distance of 0.4 m.
  const Vector3 way = down * length;
  std::optional<RayHit> nearest;
  float farthest = 1;
  VisitInBounds(world, AlongWay({from, from}, way), [&](PhysicsCollider& collider) {
    // Without the second test, the ray could hit the body it is cast for. Colliders without a body
    // have null here and pass.
    if (!IsIn(collider, mask) || collider.Body() == &body) return;
    const PhysicsCollider::Parts& parts = collider.GetParts();
    const auto hit =
        RayAgainst(*parts.bullet, parts.ShapePose(), from, from + way, farthest, filter);
    if (!hit || hit->fraction > farthest) return;
    farthest = hit->fraction;
    nearest = MakeHit(collider, *hit, from, way);
  });
  return nearest;
}

}  // namespace engine
