// Remembers which objects touch. So each touch begins once and ends once, and reports its full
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
  /// A touch ends after so many steps without contact. A scrape often loses contact for a moment.
  static constexpr int StepsUntilEnd = 5;

  ContactBook();
  ~ContactBook();

  /// Reads the contacts. Call it after each step.
  void Read(btDispatcher& dispatcher, int step);
  /// Removes a collider that is deleted. Its touches end without a report.
  void Forget(const PhysicsCollider& collider);

  std::vector<Contact> contacts;

 private:
  struct Touch {
    uint64_t key = 0;  // from the ids of both sides
    PhysicsCollider* collider = nullptr;
    PhysicsCollider* other = nullptr;
    int lastStep = 0;
  };

  void Find(btDispatcher& dispatcher, int step);
  void Report(const Contact& contact);

  std::vector<Touch> _touches;  // sorted by key
  std::vector<Contact> _found;  // touches in this step, seen from one side
  std::vector<uint64_t> _keys;  // for each item of _found
  std::vector<uint32_t> _order;
};

}  // namespace engine
