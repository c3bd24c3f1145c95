// Remembers which objects touch, so that each touch begins once, ends once and reports its full
// impulse. Part of PhysicsWorld.
#pragma once
#include <cstdint>
#include <vector>

class btDispatcher;
class btPersistentManifold;

namespace engine {

class PhysicsCollider;
struct Contact;

class ContactBook {
 public:
  /// Number of steps without contact after which a touch ends. When a bike scrapes along a wall, it
  /// often loses contact for a moment.
  static constexpr int StepsUntilEnd = 5;

  ContactBook();
  ~ContactBook();

  /// Reads the contacts from Bullet. Call this after each step.
  void Read(btDispatcher& dispatcher, int step);
  /// Removes a collider that is being deleted. Its touches end without a report.
  void Forget(const PhysicsCollider& collider);

  std::vector<Contact> contacts;

 private:
  struct Touch {
    uint64_t key = 0;  // made from the ids of the two objects
    PhysicsCollider* collider = nullptr;
    PhysicsCollider* other = nullptr;
    int lastStep = 0;
  };

  void Find(btDispatcher& dispatcher, int step);
  void Report(const Contact& contact);

  std::vector<Touch> _touches;  // sorted by key
  std::vector<Contact> _found;  // contacts in this step, one for each pair of objects
  std::vector<uint64_t> _keys;  // keys of the contacts in `_found`, in the same order
  std::vector<uint32_t> _order;
};

}  // namespace engine
