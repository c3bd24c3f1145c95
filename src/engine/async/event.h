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

#include "engine/function_ref.h"
#include "engine/scene/ref.h"

namespace engine {

class Component;
class SceneObject;

namespace detail {

/// The subscribers of one event. Does everything that does not depend on the event's values.
class Subscribers {
 public:
  struct Slot {
    void* subscriber = nullptr;
    alignas(void*) char method[2 * sizeof(void*)] = {};
    std::shared_ptr<void> function;
    void (*call)() = nullptr;  // its real type depends on the event, see Event::Call
    bool canDie = false;       // true if the subscriber is in the scene and can be destroyed
    Handle handle;

    bool IsDead() const { return canDie && !handle.IsAlive(); }
  };

  void Add(Slot slot);
  void Remove(const Slot& wanted);
  void RemoveAll(const void* subscriber);
  void Clear() { _slots.reset(); }
  bool IsEmpty() const { return !_slots || _slots->empty(); }
  /// Calls `call` for each subscriber. Logs errors.
  void ForEach(FunctionRef<void(const Slot&)> call) const;

 private:
  std::vector<Slot>& Change();

  std::shared_ptr<std::vector<Slot>> _slots;
};

}  // namespace detail

template <class... Values>
class Event {
 public:
  template <class Subscriber, class Method>
  requires std::is_member_function_pointer_v<Method>
  void Add(Subscriber* subscriber, Method method) {
    Slot slot = Describe(subscriber, method);
    slot.call = Erase([](const Slot& slot, Values... values) {
      Method method;
      std::memcpy(&method, slot.method, sizeof method);
      (static_cast<Subscriber*>(slot.subscriber)->*method)(values...);
    });
    _subscribers.Add(std::move(slot));
  }

  /// Subscribes any function. The event calls the function until `owner` is destroyed or RemoveAll
  /// is called.
  template <class Subscriber, class Function>
  requires(!std::is_member_function_pointer_v<Function>) void Add(Subscriber* owner,
                                                                  Function function) {
    Slot slot = Describe(owner);
    slot.function = std::make_shared<Function>(std::move(function));
    slot.call = Erase([](const Slot& slot, Values... values) {
      (*static_cast<Function*>(slot.function.get()))(values...);
    });
    _subscribers.Add(std::move(slot));
  }

  /// Removes one subscription of this method. If there are several, removes the newest.
  template <class Subscriber, class Method>
  void Remove(Subscriber* subscriber, Method method) {
    if (!IsEmpty()) _subscribers.Remove(Describe(subscriber, method));
  }
  void RemoveAll(const void* subscriber) { _subscribers.RemoveAll(subscriber); }
  void Clear() { _subscribers.Clear(); }
  bool IsEmpty() const { return _subscribers.IsEmpty(); }

  void operator()(Values... values) const {
    if (IsEmpty()) return;
    _subscribers.ForEach(
        [&](const Slot& slot) { reinterpret_cast<Call>(slot.call)(slot, values...); });
  }

 private:
  using Slot = detail::Subscribers::Slot;
  using Call = void (*)(const Slot&, Values...);

  static auto Erase(Call call) { return reinterpret_cast<void (*)()>(call); }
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

  detail::Subscribers _subscribers;
};

}  // namespace engine
