// An event with subscribers, which are called in the order in which they subscribed.
//
//   Event<CurrencyTypeId> Changed;
//   wallet.Changed.Add(this, &GameCoinsViewer::CoinsChanged);
//   wallet.Changed.Remove(this, &GameCoinsViewer::CoinsChanged);
//   Changed(CurrencyTypeId::Money);
//
// Subscribers may be added, removed and destroyed during a call. Objects and components of the
// scene need not unsubscribe. After they are destroyed, the event skips them. If one subscriber
// throws, the error is logged and the next one is called.
#pragma once
#include <cstring>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/scene/ref.h"

namespace engine {

class Component;
class SceneObject;

namespace detail {
void LogEventError() noexcept;  // call it inside a catch block
}

template <class... Values>
class Event {
 public:
  template <class Subscriber, class Method>
  requires std::is_member_function_pointer_v<Method>
  void Add(Subscriber* subscriber, Method method) {
    Slot slot = Describe(subscriber, method);
    slot.call = [](const Slot& slot, Values... values) {
      Method method;
      std::memcpy(&method, slot.method, sizeof method);
      (static_cast<Subscriber*>(slot.subscriber)->*method)(values...);
    };
    Append(std::move(slot));
  }

  /// Subscribes any function. The event calls the function until `owner` is destroyed or RemoveAll
  /// is called.
  template <class Subscriber, class Function>
  requires(!std::is_member_function_pointer_v<Function>) void Add(Subscriber* owner,
                                                                  Function function) {
    Slot slot = Describe(owner);
    slot.function = std::make_shared<Function>(std::move(function));
    slot.call = [](const Slot& slot, Values... values) {
      (*static_cast<Function*>(slot.function.get()))(values...);
    };
    Append(std::move(slot));
  }

  /// Removes one subscription of this method. If there are several, removes the newest.
  template <class Subscriber, class Method>
  void Remove(Subscriber* subscriber, Method method) {
    if (!_slots) return;
    const Slot wanted = Describe(subscriber, method);
    for (size_t i = _slots->size(); i-- > 0;) {
      const Slot& slot = (*_slots)[i];
      if (slot.subscriber != wanted.subscriber || slot.function ||
          std::memcmp(slot.method, wanted.method, sizeof slot.method) != 0)
        continue;
      auto& slots = Change();
      slots.erase(slots.begin() + static_cast<std::ptrdiff_t>(i));
      return;
    }
  }
  template <class Subscriber>
  void RemoveAll(Subscriber* subscriber) {
    std::erase_if(Change(), [&](const Slot& slot) { return slot.subscriber == subscriber; });
  }
  void Clear() { _slots.reset(); }
  bool IsEmpty() const { return !_slots || _slots->empty(); }

  void operator()(Values... values) const {
    const auto slots = _slots;  // a copy, because subscribers may change the list during the call
    if (!slots) return;
    for (const Slot& slot : *slots) {
      if (slot.IsDead()) continue;
      try {
        slot.call(slot, values...);
      } catch (...) {
        detail::LogEventError();
      }
    }
  }

 private:
  struct Slot {
    void* subscriber = nullptr;
    alignas(void*) char method[2 * sizeof(void*)] = {};
    std::shared_ptr<void> function;
    void (*call)(const Slot&, Values...) = nullptr;
    bool canDie = false;  // true if the owner is in the scene and can be destroyed
    Handle handle;

    bool IsDead() const { return canDie && !handle.IsAlive(); }
  };

  template <class Subscriber>
  static Slot Describe(Subscriber* subscriber) {
    Slot slot;
    slot.subscriber = const_cast<std::remove_const_t<Subscriber>*>(subscriber);
    if constexpr (std::is_convertible_v<Subscriber*, const Component*> ||
                  std::is_convertible_v<Subscriber*, const SceneObject*>) {
      slot.canDie = true;
      slot.handle = subscriber->GetHandle();
    }
    return slot;
  }
  template <class Subscriber, class Method>
  static Slot Describe(Subscriber* subscriber, Method method) {
    static_assert(sizeof(Method) <= sizeof(Slot::method));
    Slot slot = Describe(subscriber);
    std::memcpy(slot.method, &method, sizeof method);
    return slot;
  }

  void Append(Slot slot) {
    auto& slots = Change();
    std::erase_if(slots, [](const Slot& old) { return old.IsDead(); });
    slots.push_back(std::move(slot));
  }
  std::vector<Slot>& Change() {
    if (!_slots)
      _slots = std::make_shared<std::vector<Slot>>();
    else if (_slots.use_count() > 1)  // a call is using the list, so the change goes into a copy
      _slots = std::make_shared<std::vector<Slot>>(*_slots);
    return *_slots;
  }

  std::shared_ptr<std::vector<Slot>> _slots;
};

}  // namespace engine
