/*
 * Describes collider shapes as plain values and turns them into Bullet shapes. The factory
 * functions fill in only the fields that their kind uses, ScaleBy adjusts those numbers, and
 * MakeBulletShape builds the Bullet object from the result. Sizes may be negative after mirroring,
 * so the sign is dropped only when the Bullet shape is built. Triangle data stays in a shared
 * CollisionMesh, which hulls copy points from and mesh shapes point into.
 */
#include "engine/physics/collider_shape.h"

#include <algorithm>

#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

// Distance that Bullet adds around a convex shape. It must be tiny, so that the shape keeps its
// size.
constexpr float HullMargin = 0.001f;  // m

}  // namespace

// Checks all indices before anything is moved, so bad input throws before Bullet sees it. With 4
// vertices, the valid indices are 0 to 3.
CollisionMesh::CollisionMesh(std::vector<Vector3> vertices, std::vector<int> indices)
    : _parts(std::make_unique<Parts>()) {
  for (int index : indices) {
    if (index < 0 || index >= int(vertices.size())) {
      throw std::out_of_range(
          fmt::format("CollisionMesh: index {} but only {} vertices", index, vertices.size()));
    }
  }
  if (indices.empty() || indices.size() % 3) {
    throw std::invalid_argument(fmt::format(
        "CollisionMesh: {} indices, but three make a triangle and one is needed", indices.size()));
  }
  _parts->vertices = std::move(vertices);
  _parts->indices = std::move(indices);
  btIndexedMesh mesh;
  mesh.m_numTriangles = int(_parts->indices.size() / 3);
  // Bullet keeps these raw pointers and does not copy the arrays. They must point into the vectors
  // in _parts, not into the parameters, and those vectors must not change size afterwards.
  mesh.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(_parts->indices.data());
  mesh.m_triangleIndexStride = 3 * sizeof(int);
  mesh.m_numVertices = int(_parts->vertices.size());
  mesh.m_vertexBase = reinterpret_cast<const unsigned char*>(_parts->vertices.data());
  mesh.m_vertexStride = sizeof(Vector3);
  _parts->arrays.addIndexedMesh(mesh, PHY_INTEGER);
  _parts->shape = std::make_unique<btBvhTriangleMeshShape>(&_parts->arrays, true);
}

// Defined here because unique_ptr can only delete Parts where the type is complete, and the header
// only declares it.
CollisionMesh::~CollisionMesh() = default;

ColliderShape ColliderShape::Box(Vector3 size, Vector3 center) {
  return {.kind = Kind::Box, .center = center, .size = size};
}

ColliderShape ColliderShape::Sphere(float radius, Vector3 center) {
  return {.kind = Kind::Sphere, .center = center, .radius = radius};
}

ColliderShape ColliderShape::Capsule(float radius, float length, Vector3 center,
                                     engine::Axis axis) {
  return {
      .kind = Kind::Capsule, .center = center, .radius = radius, .length = length, .axis = axis};
}

ColliderShape ColliderShape::Hull(std::vector<Vector3> points) {
  return {.kind = Kind::Hull,
          .points = std::make_shared<const std::vector<Vector3>>(std::move(points))};
}

ColliderShape ColliderShape::Hull(std::shared_ptr<const CollisionMesh> mesh) {
  return {.kind = Kind::Hull, .mesh = std::move(mesh)};
}

ColliderShape ColliderShape::Mesh(std::shared_ptr<const CollisionMesh> mesh) {
  return {.kind = Kind::Mesh, .mesh = std::move(mesh)};
}

ColliderShape ColliderShape::Plane() {
  return {.kind = Kind::Plane};
}

void ColliderShape::ScaleBy(Vector3 scale) {
  center *= scale;
  size *= scale;
  // Center and size have already taken the signed factors, so a negative scale mirrors the offset.
  // Radius and length need the absolute ones.
  scale = glm::abs(scale);
  const int along = int(axis);
  // The two axes across the capsule are the ones after `along`, wrapping at 3. With axis Y and
  // scale {2, 3, 4}, across is max(4, 2) = 4, so radius 0.5 becomes 2 and length 2 becomes 6.
  const float across = std::max(scale[(along + 1) % 3], scale[(along + 2) % 3]);
  radius *= kind == Kind::Sphere ? std::max(scale[along], across) : across;
  length *= scale[along];
}

// Leaves `center` out, so the pose given to Bullet has to include it. Throws if a hull or mesh has
// no data.
std::unique_ptr<btCollisionShape> MakeBulletShape(const ColliderShape& shape) {
  switch (shape.kind) {
    case ColliderShape::Kind::Box:
      return std::make_unique<btBoxShape>(ToBullet(glm::abs(shape.size) * 0.5f));
    case ColliderShape::Kind::Sphere:
      return std::make_unique<btSphereShape>(std::abs(shape.radius));
    case ColliderShape::Kind::Capsule: {
      const float radius = std::abs(shape.radius);
      // Bullet wants the distance between the centres of the round ends. Length 2 with radius 0.5
      // gives 1. A length below the diameter gives 0, which makes a sphere.
      const float between = std::max(0.f, std::abs(shape.length) - 2 * radius);
      if (shape.axis == Axis::X) return std::make_unique<btCapsuleShapeX>(radius, between);
      if (shape.axis == Axis::Y) return std::make_unique<btCapsuleShape>(radius, between);
      return std::make_unique<btCapsuleShapeZ>(radius, between);
    }
    case ColliderShape::Kind::Hull: {
      if ((!shape.points || shape.points->empty()) && !shape.mesh) {
        throw std::invalid_argument("A hull collider needs points but got none");
      }
      auto hull = std::make_unique<btConvexHullShape>();
      for (Vector3 point : shape.points ? *shape.points : shape.mesh->GetParts().vertices)
        hull->addPoint(ToBullet(point * shape.size), false);
      hull->optimizeConvexHull();
      hull->setMargin(HullMargin);
      // Must come after setMargin, because the cached bounds include the margin. The points were
      // added with `false` to put off this work until here.
      hull->recalcLocalAabb();
      return hull;
    }
    case ColliderShape::Kind::Mesh:
      if (!shape.mesh) throw std::invalid_argument("A mesh collider needs a mesh but got none");
      // The scaled shape only points to the shared triangle shape and does not own it. Whoever
      // keeps the result must also keep the CollisionMesh alive.
      return std::make_unique<btScaledBvhTriangleMeshShape>(shape.mesh->GetParts().shape.get(),
                                                            ToBullet(shape.size));
    case ColliderShape::Kind::Plane:
      return std::make_unique<btStaticPlaneShape>(btVector3(0, 1, 0), 0);
  }
  throw std::invalid_argument("A collider of unknown kind");
}

float VolumeOf(const ColliderShape& shape, const btCollisionShape& bullet) {
  const float r = std::abs(shape.radius);
  switch (shape.kind) {
    case ColliderShape::Kind::Sphere:
      return 4.f / 3 * Pi * r * r * r;
    case ColliderShape::Kind::Capsule:
      // A cylinder plus the two round ends, which together make one sphere. Radius 0.5 and length
      // 2 give Pi * 0.25 * (1 + 0.667), about 1.31 cubic metres.
      return Pi * r * r * (std::max(0.f, shape.length - 2 * r) + 4.f / 3 * r);
    // Uses the bounding box in the shape's own axes. That fits a box, but for a hull it is an
    // upper estimate.
    default: {
      btVector3 low, high;
      bullet.getAabb(btTransform::getIdentity(), low, high);
      const btVector3 size = high - low;
      return size.x() * size.y() * size.z();
    }
  }
}

}  // namespace engine
