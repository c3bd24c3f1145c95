// The common base of routines and tasks. Game code uses routine.h, task.h and wait.h instead.
//
// A coroutine belongs to the component or object whose method it is. A free function belongs to its
// first parameter. A service's coroutine has no owner. A coroutine runs at once up to its first
// wait. While it sleeps, its awaiter is a link in a queue. The awaiter lives in the coroutine's
// frame. So when the coroutine ends, its awaiter leaves the queue, and nothing can resume the
// coroutine any more.
#pragma once
#include <coroutine>
#include <exception>
#include <memory>
#include <source_location>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/type_name.h"

namespace engine {

/// Thrown by co_await if the awaited task or routine was stopped, or if its owner was destroyed.
/// All waiting coroutines then end quietly, without a log entry. Code around a co_await that
/// catches everything must rethrow this exception (`throw;`).
struct Gone : std::exception {
  const char* what() const noexcept override { return "what was awaited is gone"; }
};

namespace detail {

/// An item of a Chain. Removes itself from the chain when destroyed.
struct Link {
  Link* previous = this;
  Link* next = this;

  Link() = default;
  Link(const Link&) = delete;
  Link& operator=(const Link&) = delete;
  ~Link() { Leave(); }

  bool IsLinked() const { return next != this; }
  void Leave() {
    previous->next = next;
    next->previous = previous;
    previous = next = this;
  }
};

/// A linked list that does not own its items.
struct Chain {
  Link head;

  bool IsEmpty() const { return !head.IsLinked(); }
  void Push(Link& link) {
    link.Leave();
    link.previous = head.previous;
    link.next = &head;
    head.previous->next = &link;
    head.previous = &link;
  }
  Link* Pop() {
    Link* first = head.next;
    if (first == &head) return nullptr;
    first->Leave();
    return first;
  }
  /// Moves all links in `other` to the end of this chain.
  void Take(Chain& other) {
    if (other.IsEmpty()) return;
    Link* first = other.head.next;
    Link* last = other.head.previous;
    other.head.previous = other.head.next = &other.head;
    first->previous = head.previous;
    head.previous->next = first;
    last->next = &head;
    head.previous = last;
  }
};

struct Coroutine;
struct InitialWait;

/// A sleeping coroutine in a queue.
struct Waiter : Link {
  Coroutine* coroutine = nullptr;
};

enum class Status : uint8_t { Pending, Done, Failed, Gone };

/// The result of a coroutine. It exists as long as a Task or Routine refers to it, even after the
/// coroutine has ended.
struct Outcome {
  Status status = Status::Pending;
  // True if other code has received the error. Then the error is not logged.
  bool wasSeen = false;
  Coroutine* coroutine = nullptr;  // null once the coroutine has ended
  std::exception_ptr error;
  std::string_view function;  // name of the function, for the log
  std::string owner;          // name of the owner, for the log; only set after an error
  Chain waiters;

  virtual ~Outcome() = default;
  void ThrowIfNotDone();
};

}  // namespace detail

/// Base of all classes that can own coroutines. When the owner is destroyed, its coroutines end.
class CoroutineOwner {
 public:
  CoroutineOwner() = default;
  CoroutineOwner(const CoroutineOwner&) = delete;
  CoroutineOwner& operator=(const CoroutineOwner&) = delete;

  enum class Which { Routines, All };

 protected:
  virtual ~CoroutineOwner() { EndCoroutines(Which::All); }
  /// True if the coroutines may go on. False as soon as the owner's destruction was requested.
  virtual bool MayResume() const = 0;
  /// True if a new routine may start. False for an object that is switched off.
  virtual bool MayStartRoutine() const = 0;
  virtual std::string OwnerName() const = 0;

  /// Ends the coroutines. Sleeping coroutines end at once, so that their locals are destroyed while
  /// the owner still exists. A running coroutine ends at its next wait.
  void EndCoroutines(Which which);

 private:
  friend struct detail::Coroutine;
  friend struct detail::InitialWait;
  friend class Scheduler;
  detail::Chain _coroutines;
};

namespace detail {

template <class First>
CoroutineOwner* OwnerFrom(First& first) {
  using Plain = std::remove_cv_t<First>;
  if constexpr (std::is_convertible_v<Plain*, CoroutineOwner*>) {
    return const_cast<Plain*>(&first);
  } else if constexpr (requires {
                         first.GetHandle();
                         first.Get();
                       }) {  // `first` is a Ref
    return OwnerFrom(*first);
  } else {
    return nullptr;
  }
}

/// The base of all coroutine promises. It contains everything that does not depend on the type of
/// the result.
struct Coroutine {
  std::coroutine_handle<> handle;
  CoroutineOwner* owner;
  std::shared_ptr<Outcome> outcome;
  bool isRoutine;
  bool isRunning = true;
  bool isDoomed = false;
  struct OwnerLink : Link {
    Coroutine* coroutine;
  } ownerLink;

  Coroutine(CoroutineOwner* owner, bool isRoutine);

  void Begin(std::shared_ptr<Outcome> result, std::coroutine_handle<> self,
             std::string_view function);
  /// Puts the coroutine to sleep in `queue`, or destroys it if End was called while it ran. Do not
  /// use `waiter` after this call, because it is destroyed together with the coroutine.
  void Sleep(Waiter& waiter, Chain& queue);
  void Resume();
  /// Ends a sleeping coroutine at once. A running coroutine ends at its next wait.
  void End();
  /// Stores the exception that has ended the coroutine. Call this inside a catch block.
  void Fail() noexcept;
  /// Frees the memory and wakes all coroutines that wait for this one.
  void Finish() noexcept;
};

struct InitialWait {
  Coroutine& coroutine;
  bool await_ready() const noexcept;
  void await_suspend(std::coroutine_handle<>) const noexcept;
  void await_resume() const noexcept {}
};

struct FinalWait {
  bool await_ready() const noexcept { return false; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> handle) const noexcept {
    handle.promise().Finish();
  }
  void await_resume() const noexcept {}
};

struct Promise : Coroutine {
  using Coroutine::Coroutine;
  InitialWait initial_suspend() noexcept { return {*this}; }
  FinalWait final_suspend() noexcept { return {}; }
  void unhandled_exception() noexcept { Fail(); }
};

/// Lets a coroutine wait until a task or routine has ended.
template <class Kind>
struct OutcomeWait : Waiter {
  std::shared_ptr<Kind> awaited;
  explicit OutcomeWait(std::shared_ptr<Kind> awaited) : awaited(std::move(awaited)) {}
  bool await_ready() const {
    if (!awaited) throw std::logic_error("awaited a task or routine that was never started");
    return awaited->status != Status::Pending;
  }
  template <class P>
  void await_suspend(std::coroutine_handle<P> handle) {
    handle.promise().Sleep(*this, awaited->waiters);
  }
};

// --- checks at compile time which parameters a coroutine may have

template <class T>
constexpr bool IsView = std::is_same_v<T, std::string_view> || std::is_same_v<T, const char*>;

template <class T>
constexpr bool IsKept() {  // true if a coroutine can still use the parameter after a wait
  using Plain = std::remove_cvref_t<T>;
  if constexpr (IsView<Plain> || std::is_rvalue_reference_v<T>) {
    return false;
  } else if constexpr (std::is_lvalue_reference_v<T>) {
    // Accepts references to services, because services outlive coroutines. Refuses references to
    // texts, numbers, settings and scene objects, because these may be destroyed during a wait.
    return !std::is_const_v<std::remove_reference_t<T>> && !std::is_scalar_v<Plain> &&
           !std::is_same_v<Plain, std::string> && !std::is_convertible_v<Plain*, CoroutineOwner*>;
  } else {
    return true;
  }
}

/// True if T is a lambda. The compiler names lambdas like "(lambda at file.cpp:1:2)", and no other
/// class has a name that ends with ")".
template <class T>
constexpr bool IsLambda = std::is_class_v<T> && TypeName<T>().ends_with(')');

/// True if a coroutine can still use its first parameter after a wait. In a method, that is the
/// object itself, which owns the coroutine. A reference to the owner is safe, because the coroutine
/// ends together with it.
template <class First>
constexpr bool IsKeptFirst() {
  using Plain = std::remove_cvref_t<First>;
  return !IsView<Plain> && !std::is_rvalue_reference_v<First> &&
         !(std::is_reference_v<First> &&
           (std::is_scalar_v<Plain> || std::is_same_v<Plain, std::string>));
}

template <class... Parameters>
constexpr bool AreKept = true;
template <class First, class... Rest>
constexpr bool AreKept<First, Rest...> = IsKeptFirst<First>() && (IsKept<Rest>() && ...);
template <class Closure, class... Rest>
  requires IsLambda<std::remove_cvref_t<Closure>>
constexpr bool AreKept<Closure, Rest...> = AreKept<Rest...>;

/// Refuses lambdas with captures, because the captures may be destroyed before the coroutine ends.
/// The check is inside a function, because the compiler does not know the captures any earlier.
template <class Base, class Closure>
struct LambdaPromise : Base {
  using Base::Base;
  InitialWait initial_suspend() noexcept {
    static_assert(std::is_empty_v<Closure>,
                  "a coroutine lambda must not capture: its captures die with the lambda. Hand the "
                  "values over as parameters.");
    return Base::initial_suspend();
  }
};

template <class Base, class... Parameters>
struct PromiseFor {
  using Type = Base;
};
template <class Base, class First, class... Rest>
  requires IsLambda<std::remove_cvref_t<First>>
struct PromiseFor<Base, First, Rest...> {
  using Type = LambdaPromise<Base, std::remove_cvref_t<First>>;
};

}  // namespace detail
}  // namespace engine
