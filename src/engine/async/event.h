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
  /// The type under which methods of all classes are stored.
  using Method = void (Subscribers::*)();
  /// Holds a function of any type.
  struct Closure {
    virtual ~Closure() = default;
  };
  struct Slot {
    void* subscriber;
    Handle life;  // the subscription ends when the object with this handle is destroyed
    Method method;
    std::shared_ptr<Closure> function;
    void (*call)();  // calls the subscriber; its real type depends on the event, see Event::Call
  };

  void Add(const void* subscriber, Handle life, Method method, void (*call)());
  /// Subscribes `function`, and deletes it when the subscription ends.
  void Add(const void* owner, Handle life, Closure* function, void (*call)());
  void Remove(const void* subscriber, Method method);
  void RemoveAll(const void* subscriber);
  void Clear() { _slots.reset(); }
  bool IsEmpty() const { return !_slots || _slots->empty(); }
  /// Calls `call` for each subscriber. Logs errors.
  void ForEach(FunctionRef<void(const Slot&)> call) const;

  /// Returns the handle of a subscriber in the scene. Any other subscriber counts as alive forever.
  static Handle LifeOf(const Component* subscriber);
  static Handle LifeOf(const SceneObject* subscriber);
  static Handle LifeOf(const void* subscriber);

 private:
  void Add(Slot slot);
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
    _subscribers.Add(subscriber, Subscribers::LifeOf(subscriber),
                     reinterpret_cast<Subscribers::Method>(method),
                     reinterpret_cast<void (*)()>(CallMethod<Subscriber, Method>));
  }

  /// Subscribes any function. The event calls the function until `owner` is destroyed or RemoveAll
  /// is called.
  template <class Subscriber, class Function>
    requires(!std::is_member_function_pointer_v<Function>)
  void Add(Subscriber* owner, Function function) {
    _subscribers.Add(owner, Subscribers::LifeOf(owner), new Closure<Function>(std::move(function)),
                     reinterpret_cast<void (*)()>(CallFunction<Function>));
  }

  /// Removes one subscription of this method. If there are several, removes the newest.
  template <class Subscriber, class Method>
  void Remove(Subscriber* subscriber, Method method) {
    _subscribers.Remove(subscriber, reinterpret_cast<Subscribers::Method>(method));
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
  using Subscribers = detail::Subscribers;
  using Slot = Subscribers::Slot;
  using Call = void (*)(const Slot&, Values...);
  template <class Function>
  struct Closure : Subscribers::Closure {
    Function function;
    explicit Closure(Function function) : function(std::move(function)) {}
  };

  template <class Subscriber, class Method>
  static void CallMethod(const Slot& slot, Values... values) {
    (static_cast<Subscriber*>(slot.subscriber)->*reinterpret_cast<Method>(slot.method))(values...);
  }
  template <class Function>
  static void CallFunction(const Slot& slot, Values... values) {
    static_cast<Closure<Function>&>(*slot.function).function(values...);
  }

  Subscribers _subscribers;
};

}  // namespace engine
