// Finds the objects inside each trigger. Also finds objects that passed through a trigger within
// one step. Part of PhysicsWorld.
//
// All moving colliders and all triggers are in a list sorted by z. Only neighbours in this list are
// compared.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/physics/physics_collider.h"

namespace engine {

struct TriggerTouch;
enum class TouchPhase;

class TriggerBook {
 public:
  TriggerBook();
  ~TriggerBook();

  /// Call this after a collider was added, removed or changed.
  void ListChanged() { _isListStale = true; }
  /// Finds out which objects are inside which triggers. Call this after each step.
  void Read(const PhysicsWorld& world);
  /// Removes a collider that is being deleted. Does not report the end of its touches.
  void Forget(const PhysicsCollider& collider);

  std::vector<TriggerTouch> touches;

 private:
  struct Entry {
    PhysicsCollider* collider = nullptr;
    bool isTrigger = false;
    bool isStill = false;  // true if the collider has no body
    Vector3 way{0, 0, 0};  // motion since the last step
    Pose pose;             // current pose of the collider's shape
    Bounds bounds;         // bounds of the whole motion in this step
  };
  struct Pair {
    uint64_t key = 0;
    PhysicsCollider* collider = nullptr;
    PhysicsCollider* other = nullptr;
  };

  void ListAll(const PhysicsWorld& world);
  void Follow(Entry& entry);
  void FindNeighbours(const PhysicsWorld& world);
  void LookAtStill(const PhysicsWorld& world, const Entry& trigger);
  void Look(const PhysicsWorld& world, const Entry& a, const Entry& b);
  void Report(TouchPhase phase, const Pair& pair);

  bool _isListStale = true;
  bool _isInOrder = false;
  int _triggerCount = 0;
  LayerMask _stillLayers = 0;   // layers of all solid colliders without a body
  std::vector<Entry> _entries;  // sorted by the lower z of their bounds
  std::vector<Pair> _inside, _before;
};

}  // namespace engine
