// Physics for the objects of a scene. It moves every RigidBody, tells each TouchListener what it
// touched, and answers queries.
//
//   World world{&services};
//   services.AddInstance(world);
//   services.Add<Physics>();
//   …
//   void Constructor(Physics& physics);
//   if (auto hit = _physics->Raycast(transform.Position(), -Up, 50, level)) hit->collider->object …
#pragma once
#include <optional>
#include <vector>

#include "engine/container/container.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics_world.h"
#include "engine/physics/rigid_body.h"
#include "engine/physics/touch_listener.h"
#include "engine/physics/wheel_collider.h"
#include "engine/scene/world.h"

namespace engine {

struct Hit {
  Ref<Collider> collider;
  Ref<RigidBody> rigidbody;  // none for objects that do not move
  Vector3 point{0, 0, 0}, normal{0, 1, 0};
  float distance = 0;
};

class Physics : public FrameSystem, public IDisposable {
 public:
  explicit Physics(World& world);
  ~Physics() override;

  Layers& GetLayers() { return _physics.layers; }

  std::optional<Hit> Raycast(Vector3 from, Vector3 direction, float length,
                             LayerMask mask = AllLayers, Triggers = Triggers::Ignore);
  /// Returns all hits, the nearest first.
  std::vector<Hit> RaycastAll(Vector3 from, Vector3 direction, float length,
                              LayerMask mask = AllLayers, Triggers = Triggers::Ignore);
  std::optional<Hit> Sweep(const ColliderShape& shape, const Pose& from, Vector3 way,
                           LayerMask mask = AllLayers, Triggers = Triggers::Ignore);
  std::vector<Ref<Collider>> OverlapBox(Vector3 center, Vector3 size,
                                        Quaternion rotation = NoRotation,
                                        LayerMask mask = AllLayers, Triggers = Triggers::Ignore);
  std::vector<Ref<Collider>> OverlapSphere(Vector3 center, float radius, LayerMask mask = AllLayers,
                                           Triggers = Triggers::Ignore);

  /// Returns the physics world, which knows nothing of the scene. Do not change the member `owner`
  /// of its bodies and colliders.
  PhysicsWorld& Plain() { return _physics; }

  void BeforePhysics() override;
  void PhysicsStep() override;
  void AfterPhysics(float fraction) override;
  void Animate() override { _isPictureMade = true; }
  void Dispose() override;

 private:
  friend class RigidBody;
  friend class Collider;
  friend class WheelCollider;

  /// Finds the body of each collider again. Needed after objects have got new parents.
  void FindBodies();
  void TakeWrites();
  void TakeChanges();
  void TellCollisions();
  void TellTriggers();

  PhysicsWorld _physics;
  World* _world;
  std::vector<RigidBody*> _bodies;  // only active bodies, parents first
  std::vector<Collider*> _colliders;
  std::vector<WheelCollider*> _wheels;
  bool _isStepping = false;
  // True from the animators to the end of the frame. What is moved then only counts in the next
  // frame, so that a query changes nothing.
  bool _isPictureMade = false;
  int _parentChanges = 0;
  uint32_t _moves = 0;  // number of transform changes at the last update
};

}  // namespace engine
