// Finds who is inside which trigger, and misses nobody who only flew through it within a step. Part
// of PhysicsWorld.
//
// Everything that moves, and every trigger, stands in one list along the road; only neighbours
// there are looked at closely.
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

  /// A collider came, went or changed.
  void ListChanged() { _isListStale = true; }
  /// After a step.
  void Read(const PhysicsWorld& world);
  /// It is going; nobody is told.
  void Forget(const PhysicsCollider& collider);

  std::vector<TriggerTouch> touches;

 private:
  struct Entry {
    PhysicsCollider* collider = nullptr;
    bool isTrigger = false;
    bool isStill = false;  // no body
    Vector3 way{0, 0, 0};  // since the last step
    Pose pose;             // of its shape, now
    Bounds bounds;         // of the whole way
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
  LayerMask _stillLayers = 0;   // of all that is solid and has no body
  std::vector<Entry> _entries;  // by the near end of their bounds
  std::vector<Pair> _inside, _before;
};

}  // namespace engine
