// Checks whether a ray, a moving shape or a resting shape hits a collider.
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

// Keeps the nearest hit that the filter accepts. For a rejected surface it returns the old
// fraction, so the ray is not shortened and can still find a surface behind it. Normals that are
// not in world space are turned by `rotation`, which the caller must set to the rotation of the
// shape.
struct NearestSurface : btCollisionWorld::RayResultCallback {
  explicit NearestSurface(const SurfaceFilter& filter) : filter(filter) {}

  btScalar addSingleResult(btCollisionWorld::LocalRayResult& hit, bool isWorldNormal) override {
    Vector3 surface = FromBullet(hit.m_hitNormalLocal);
    if (!isWorldNormal) surface = rotation * surface;
    if (!filter.Accepts(surface)) return m_closestHitFraction;
    normal = surface;
    isHit = true;
    return m_closestHitFraction = hit.m_hitFraction;
  }

  const SurfaceFilter& filter;
  Quaternion rotation = NoRotation;
  Vector3 normal{0, 1, 0};
  bool isHit = false;
};

// Keeps the earliest contact of a moving shape. Returning the new fraction shortens the rest of
// the search, so later contacts drop out.
struct FirstMeeting : btCollisionWorld::ConvexResultCallback {
  btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool isWorldNormal) override {
    normal = FromBullet(hit.m_hitNormalLocal);
    if (!isWorldNormal) normal = rotation * normal;
    isHit = true;
    return m_closestHitFraction = hit.m_hitFraction;
  }

  Quaternion rotation = NoRotation;
  Vector3 normal{0, 1, 0};
  bool isHit = false;
};

bool DoConvexOverlap(const btConvexShape& a, const btTransform& poseA, const btConvexShape& b,
                     const btTransform& poseB) {
  btGjkEpaSolver2::sResults result;
  const btVector3 guess = poseB.getOrigin() - poseA.getOrigin();
  // Distance returns false if the shapes intersect even without their margins, so there is no gap
  // to compare. A sphere's margin is its radius: two spheres of radius 0.5 overlap when their
  // centres are at most 1 m apart.
  if (!btGjkEpaSolver2::Distance(&a, poseA, &b, poseB, guess, result)) return true;
  // Two shapes overlap if the gap between them is smaller than their margins together. Bullet
  // measures the gap without the margins.
  return result.distance <= a.getMargin() + b.getMargin();
}

// Tests one convex shape against the triangles that Bullet hands over. The callback cannot stop
// Bullet's loop, so after the first overlap the remaining calls return at once.
struct TriangleOverlap : btTriangleCallback {
  TriangleOverlap(const btConvexShape& shape, const btTransform& pose) : shape(shape), pose(pose) {}

  void processTriangle(btVector3* corners, int, int) override {
    if (isFound) return;
    btTriangleShape triangle(corners[0], corners[1], corners[2]);
    // Otherwise the triangle's default margin would count as thickness and report overlaps too
    // early. Only the margin of the convex shape should matter.
    triangle.setMargin(0);
    isFound = DoConvexOverlap(shape, pose, triangle, btTransform::getIdentity());
  }

  const btConvexShape& shape;
  btTransform pose;  // pose of `shape`, relative to the triangles
  bool isFound = false;
};

}  // namespace

std::optional<ShapeHit> RayAgainst(const btCollisionShape& shape, const Pose& shapePose,
                                   Vector3 from, Vector3 to, float farthest,
                                   const SurfaceFilter& filter) {
  if (shape.getShapeType() == STATIC_PLANE_PROXYTYPE) {
    const Vector3 normal = shapePose.rotation * Up;
    const float height = glm::dot(from - shapePose.position, normal);
    const float sink = glm::dot(from - to, normal);
    // Height is the distance above the plane and sink is how far the whole ray descends. From 2 m
    // above to 3 m below, sink is 5 and the hit is at 2 / 5 = 0.4. Rays that start below the
    // plane, run parallel to it or rise miss, which also rules out dividing by zero.
    if (height < 0 || sink <= 0 || height > sink * farthest) return std::nullopt;
    if (!filter.Accepts(normal)) return std::nullopt;
    return ShapeHit{height / sink, normal};
  }
  NearestSurface nearest(filter);
  nearest.rotation = shapePose.rotation;
  // `farthest` is a fraction of the way from `from` to `to`, not a length. Starting with it makes
  // Bullet ignore hits beyond it.
  nearest.m_closestHitFraction = farthest;
  const btTransform start(btQuaternion::getIdentity(), ToBullet(from));
  const btTransform end(btQuaternion::getIdentity(), ToBullet(to));
  btCollisionWorld::rayTestSingle(start, end, nullptr, &shape, ToBullet(shapePose), nearest);
  if (!nearest.isHit) return std::nullopt;
  return ShapeHit{nearest.m_closestHitFraction, Normalized(nearest.normal)};
}

std::optional<ShapeHit> SweepAgainst(const btConvexShape& moving, const Pose& from, Vector3 way,
                                     const btCollisionShape& shape, const Pose& shapePose) {
  FirstMeeting first;
  first.rotation = shapePose.rotation;
  const btTransform start = ToBullet(from);
  // The end pose copies the rotation of the start, so the shape slides along `way` without
  // turning. The returned fraction is a part of `way`.
  btTransform end = start;
  end.setOrigin(start.getOrigin() + ToBullet(way));
  btCollisionWorld::objectQuerySingle(&moving, start, end, nullptr, &shape, ToBullet(shapePose),
                                      first, 0);
  if (!first.isHit) return std::nullopt;
  return ShapeHit{first.m_closestHitFraction, Normalized(first.normal)};
}

bool DoOverlap(const btCollisionShape& a, const Pose& poseA, const btCollisionShape& b,
               const Pose& poseB) {
  // Puts the convex shape first. The swapped call has a convex `a`, so this recurses once at most.
  // Two shapes that are both not convex never overlap here.
  if (!a.isConvex()) return b.isConvex() && DoOverlap(b, poseB, a, poseA);
  const auto& convex = static_cast<const btConvexShape&>(a);
  if (b.isConvex()) {
    return DoConvexOverlap(convex, ToBullet(poseA), static_cast<const btConvexShape&>(b),
                           ToBullet(poseB));
  }
  const btTransform local = ToBullet(Inverse(poseB) * poseA);
  if (b.getShapeType() == STATIC_PLANE_PROXYTYPE) {
    // The transpose turns world-like "down" of the plane into the axes of `a`, which gives its
    // lowest point. A sphere of radius 0.5 with its centre 0.4 above the plane reaches -0.1 and
    // overlaps.
    const btVector3 down = local.getBasis().transpose() * btVector3(0, -1, 0);
    return (local * convex.localGetSupportingVertex(down)).y() <= 0;
  }
  TriangleOverlap overlap(convex, local);
  btVector3 low, high;
  a.getAabb(local, low, high);
  // The cast requires that a shape which is neither convex nor a plane is a btConcaveShape, as the
  // scaled meshes from MakeBulletShape are. The bounds of `a`, in the axes of `b`, limit which
  // triangles are tested.
  static_cast<const btConcaveShape&>(b).processAllTriangles(&overlap, low, high);
  return overlap.isFound;
}

}  // namespace engine
