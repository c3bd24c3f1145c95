// The part of the physics classes that uses the Bullet library. Only the .cpp files of this folder
// include this header.
#pragma once
#include <vector>

#include <btBulletDynamicsCommon.h>
#include <fmt/core.h>

#include "engine/physics/contact_book.h"
#include "engine/physics/jointed_figure.h"
#include "engine/physics/physics_world.h"
#include "engine/physics/trigger_book.h"

namespace engine {

inline btVector3 ToBullet(Vector3 v) {
  return {v.x, v.y, v.z};
}
inline btQuaternion ToBullet(Quaternion q) {
  return {q.x, q.y, q.z, q.w};
}
inline btTransform ToBullet(const Pose& pose) {
  return btTransform(ToBullet(pose.rotation), ToBullet(pose.position));
}
inline Vector3 FromBullet(const btVector3& v) {
  return {v.x(), v.y(), v.z()};
}
inline Quaternion FromBullet(const btQuaternion& q) {
  return {q.w(), q.x(), q.y(), q.z()};
}
inline Pose FromBullet(const btTransform& transform) {
  return {FromBullet(transform.getOrigin()), FromBullet(transform.getRotation())};
}

inline bool operator==(const Pose& a, const Pose& b) {
  return a.position == b.position && a.rotation == b.rotation;
}

/// Converts `inner`, which is relative to `outer`, to world coordinates.
inline Pose operator*(const Pose& outer, const Pose& inner) {
  return {outer.PointToWorld(inner.position), outer.rotation * inner.rotation};
}
inline Pose Inverse(const Pose& pose) {
  const Quaternion back = glm::conjugate(pose.rotation);
  return {back * -pose.position, back};
}

struct CollisionMesh::Parts {
  std::vector<Vector3> vertices;
  std::vector<int> indices;
  btTriangleIndexVertexArray arrays;
  std::unique_ptr<btBvhTriangleMeshShape> shape;
};

std::unique_ptr<btCollisionShape> MakeBulletShape(const ColliderShape& shape);
float VolumeOf(const ColliderShape& shape, const btCollisionShape& bullet);

struct PhysicsCollider::Parts {
  PhysicsCollider& collider;
  uint32_t id;
  ColliderShape shape;
  std::unique_ptr<btCollisionShape> bullet;
  Pose local;
  PhysicsBody* body = nullptr;
  PhysicsWorld* world = nullptr;              // only set for a collider without a body
  std::unique_ptr<btCollisionObject> object;  // only set for a solid collider without a body
  bool isEnabled = true;
  bool isTrigger = false;
  int layer = 0;
  PhysicsMaterial material;
  std::vector<PhysicsCollider*> ignored;

  /// Returns the pose of the shape's centre. Bullet needs the centre as the origin of a shape, but
  /// a collider may have another origin.
  Pose ShapePose(const Pose& bodyPose) const {
    const Pose pose = body ? bodyPose * local : local;
    return {pose.PointToWorld(shape.center), pose.rotation};
  }
  Pose ShapePose() const { return ShapePose(body ? body->GetPose() : Pose()); }
  Bounds BoundsAt(const Pose& shapePose) const;
  /// True if the collider is in the world, either as a solid object or as a trigger.
  bool IsPresent() const {
    return isEnabled && (body ? body->detectCollisions && body->GetWorld() : world != nullptr);
  }
  bool IsSolid() const { return IsPresent() && !isTrigger; }
  bool CanMeet(const Parts& other, const Layers& layers) const;
  /// Call this after any change. The body or the world then updates the collider.
  void Changed();
  /// Call this if only the position or size has changed. It is faster than Changed.
  void Moved();
  void PlaceStill();
  void TakeAwayStill();
};

struct PhysicsBody::Parts {
  explicit Parts(PhysicsBody& body);

  PhysicsBody& body;
  uint32_t id;
  PhysicsWorld* world = nullptr;
  std::vector<PhysicsCollider*> colliders;
  // Enabled colliders that are not triggers, in the same order as the child shapes of `shape`.
  std::vector<PhysicsCollider*> solids;
  std::vector<PhysicsWheel*> wheels;
  std::vector<PhysicsJoint::Parts*> joints;

  btCompoundShape shape{false};
  btRigidBody rigid;

  Pose pose;      // current pose
  Pose settled;   // pose at the end of the last step
  Pose previous;  // pose at the end of the step before the last one
  Pose frame;     // centre of mass and main axes of inertia, relative to the body
  Vector3 inertia{1, 1, 1};
  float reach = 0;  // m from the body's position to the farthest point of its solid colliders
  bool hasOwnCenter = false, hasOwnInertia = false;

  Vector3 force{0, 0, 0}, torque{0, 0, 0};               // in N and N·m
  Vector3 velocityChange{0, 0, 0}, spinChange{0, 0, 0};  // in m/s and rad/s
  Vector3 velocityBefore{0, 0, 0}, spinBefore{0, 0, 0};  // values before the contacts of this step
  std::optional<Pose> target;
  bool wasMoved = false;

  // The values that were last passed to Bullet:
  std::vector<int> toldLayers;  // layer of each collider in `solids`
  float toldMass = 0;
  Vector3 toldInertia{0, 0, 0};
  uint8_t toldConstraints = FreezeNothing;
  bool toldKinematic = false, toldCollisions = true;

  bool areCollidersChanged = true;
  bool isPlaceChanged = true;

  /// Passes all changes of the body and its colliders to Bullet.
  void Refresh();
  /// True if Bullet knows where the solid colliders are.
  bool ArePlacesTold() const {
    return !areCollidersChanged && !isPlaceChanged && toldCollisions == body.detectCollisions;
  }
  void UpdateMassProperties();
  Vector3 InertiaOfSolids(float density) const;
  void RebuildShape();
  void TellPlace();
  void MeetAnew();
  Vector3 InverseInertiaTimes(Vector3 worldTorque) const;
  bool IsAwake() const { return rigid.isActive(); }
};

struct PhysicsJoint::Parts {
  PhysicsJoint* joint = nullptr;
  PhysicsBody* body = nullptr;
  PhysicsBody* other = nullptr;
  JointSettings settings;
  Quaternion turn, otherTurn;     // rotation of the joint's x axis, relative to each body
  PhysicsWorld* world = nullptr;  // world that has the constraint
  std::unique_ptr<btTypedConstraint> constraint;
  Pose toldFrame, toldOtherFrame;

  /// Adds the constraint to the world if both bodies are in it. Creates a new constraint if a
  /// centre of mass has moved.
  void Refresh();
  void Remove();
  std::unique_ptr<btTypedConstraint> Make() const;
};

/// A Bullet world that does not calculate the speed of kinematic bodies, because the result would
/// be wrong after a teleport.
class BulletWorld : public btDiscreteDynamicsWorld {
 public:
  using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;
  void saveKinematicState(btScalar) override {}

 private:
  /// Limits the spin of each body before it turns. Otherwise a collision could tip a bike over in
  /// one step.
  void integrateTransforms(btScalar seconds) override;
};

/// Decides if two objects can collide. Bullet asks when their bounds begin to overlap.
struct PairFilter : btOverlapFilterCallback {
  bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
};

struct PhysicsWorld::Parts {
  explicit Parts(PhysicsWorld& world);
  ~Parts();

  PhysicsWorld& world;
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  PairFilter filter;
  BulletWorld bullet{&dispatcher, &broadphase, &solver, &configuration};

  std::vector<PhysicsBody*> bodies;
  std::vector<PhysicsCollider*> still;  // colliders without a body
  struct StillSolid {
    Bounds bounds;
    PhysicsCollider* collider;
  };
  std::vector<StillSolid> stillSolids;  // solid colliders without a body
  std::vector<JointedFigure*> figures;
  int stepCount = 0;
  int layerRevision = 0;
  ContactBook contacts;
  TriggerBook triggers;

  /// Applies changes that were made since the last step. Each step calls it first.
  void Refresh();
  void RefreshLayers();
  void Push(PhysicsBody::Parts& body);
  void StopFastBodies();
  void StopFastBody(PhysicsBody::Parts& body);
  void ReadBack(PhysicsBody::Parts& body);
  void Settle(PhysicsBody::Parts& body);
};

/// Returns a new id, never 0. Later objects get higher ids.
uint32_t NextPhysicsId();

/// Returns the collider to which a contact point of Bullet belongs.
PhysicsCollider* ColliderOf(const btCollisionObject& object, int childIndex);
/// Returns the body of a Bullet object, or null if it has none.
PhysicsBody* BodyOf(const btCollisionObject& object);

// --- tests of a collider against a shape (collider_tests.cpp)

struct ShapeHit {
  float fraction = 1;  // share of the path up to the hit
  Vector3 normal{0, 1, 0};
};

/// Decides which surfaces a ray can hit. The rays of wheels ignore steep surfaces, so that wheels
/// do not climb bumpers.
struct SurfaceFilter {
  Vector3 up{0, 0, 0};
  float leastCosine = -1;
  float leastRise = -1;  // lowest y of the surface's normal; steeper surfaces count as walls

  bool Accepts(Vector3 normal) const {
    return glm::dot(normal, up) >= leastCosine && normal.y >= leastRise;
  }
};

std::optional<ShapeHit> RayAgainst(const btCollisionShape& shape, const Pose& shapePose,
                                   Vector3 from, Vector3 to, float farthest,
                                   const SurfaceFilter& filter = {});
std::optional<ShapeHit> SweepAgainst(const btConvexShape& moving, const Pose& from, Vector3 way,
                                     const btCollisionShape& shape, const Pose& shapePose);
bool DoOverlap(const btCollisionShape& a, const Pose& poseA, const btCollisionShape& b,
               const Pose& poseB);

/// Returns the solid colliders without a body that touch the given bounds.
std::vector<PhysicsCollider*> FindStill(const PhysicsWorld::Parts& world, const Bounds& bounds);

/// Returns the nearest solid surface under a wheel.
std::optional<RayHit> WheelRay(const PhysicsWorld::Parts& world, const PhysicsBody& body,
                               Vector3 from, Vector3 down, float length, int layer,
                               const SurfaceFilter& filter);

}  // namespace engine
