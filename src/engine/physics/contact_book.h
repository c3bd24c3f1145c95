// Keeps book of who touches whom, so that a touch begins once, brings its whole impulse and ends
// once. Part of PhysicsWorld.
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
  /// Apart for this long, and it has ended: a scraping contact flickers.
  static constexpr int StepsUntilEnd = 5;

  ContactBook();
  ~ContactBook();

  /// After a step.
  void Read(btDispatcher& dispatcher, int step);
  /// It is going; nobody is told.
  void Forget(const PhysicsCollider& collider);

  std::vector<Contact> contacts;

 private:
  struct Touch {
    uint64_t key = 0;  // made of both sides' numbers
    PhysicsCollider* collider = nullptr;
    PhysicsCollider* other = nullptr;
    int lastStep = 0;
  };

  void Find(btDispatcher& dispatcher, int step);
  void Report(const Contact& contact);

  std::vector<Touch> _touches;  // by key
  std::vector<Contact> _found;  // in this step, one side's view
  std::vector<uint64_t> _keys;  // of those found
  std::vector<uint32_t> _order;
};

}  // namespace engine
