// Shapes for physics, in metres and relative to their object.
//
//   ColliderShape::Box({1.8f, 1.4f, 4.2f}, {0, 0.9f, 0})     size, centre
//   ColliderShape::Capsule(0.27f, 2.0f, {0, 0.45f, 0})       radius, whole length, centre; along z
#pragma once
#include <memory>
#include <vector>

#include "engine/math.h"

namespace engine {

/// Triangles of a collider. Several colliders can share one mesh.
class CollisionMesh {
 public:
  /// Creates a mesh. `indices` has three values for each triangle.
  CollisionMesh(std::vector<Vector3> vertices, std::vector<int> indices);
  ~CollisionMesh();
  CollisionMesh(const CollisionMesh&) = delete;

  struct Parts;
  const Parts& GetParts() const { return *_parts; }

 private:
  std::unique_ptr<Parts> _parts;
};

enum class Axis { X, Y, Z };

struct ColliderShape {
  enum class Kind { Box, Sphere, Capsule, Hull, Mesh, Plane };

  Kind kind = Kind::Box;
  Vector3 center{0, 0, 0};
  Vector3 size{1, 1, 1};  // box: length of the edges; hull and mesh: scale
  float radius = 0.5f;    // for spheres and capsules
  float length = 1;       // for capsules; includes the round ends
  Axis axis = Axis::Z;    // direction of a capsule
  std::shared_ptr<const std::vector<Vector3>> points;  // for hulls
  std::shared_ptr<const CollisionMesh> mesh;           // for meshes, and for hulls without points

  static ColliderShape Box(Vector3 size, Vector3 center = Zero);
  static ColliderShape Sphere(float radius, Vector3 center = Zero);
  static ColliderShape Capsule(float radius, float length, Vector3 center = Zero,
                               Axis axis = Axis::Z);
  /// Creates the smallest convex shape around these points.
  static ColliderShape Hull(std::vector<Vector3> points);
  static ColliderShape Hull(std::shared_ptr<const CollisionMesh> mesh);
  /// Creates a shape from triangles, for objects that never move, such as roads, ramps and rocks.
  /// Both sides are solid.
  static ColliderShape Mesh(std::shared_ptr<const CollisionMesh> mesh);
  /// Creates an endless plane. Everything below its own y = 0 is solid. It cannot move. To make a
  /// wall, turn the collider.
  static ColliderShape Plane();

  bool IsConvex() const { return kind != Kind::Mesh && kind != Kind::Plane; }
  /// Scales the shape. Round shapes stay round and use the largest of the three factors.
  void ScaleBy(Vector3 scale);
  bool operator==(const ColliderShape&) const = default;
};

}  // namespace engine
