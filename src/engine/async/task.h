// A task is work that ends later, with a value or an error. Coroutines wait for it with co_await.
// When the task ends, these coroutines continue at once, not in the next frame. Several coroutines
// may wait for the same task. If the task has already ended, co_await does not wait.
//
//   Task<Ref<Moto>> CreateMoto(MotoTypeId type);
//   auto moto = co_await factory.CreateMoto(type);
//   machine.EnterAsync<Garage>().Forget();      // an error still reaches the log
#pragma once
#include <optional>
#include <stdexcept>

#include "engine/async/coroutine.h"
#include "engine/async/scheduler.h"

namespace engine {

namespace detail {

template <class T>
struct TaskOutcome : Outcome {
  std::optional<T> value;
  T Result() {
    ThrowIfNotDone();
    if constexpr (std::is_copy_constructible_v<T>)
      return *value;
    else
      return std::move(*value);
  }
};
template <>
struct TaskOutcome<void> : Outcome {
  void Result() { ThrowIfNotDone(); }
};

template <class T>
struct TaskPromise;

}  // namespace detail

template <class T = void>
class [[nodiscard]] Task {
 public:
  using Outcome = detail::TaskOutcome<T>;

  Task() = default;
  explicit Task(std::shared_ptr<Outcome> outcome) : _outcome(std::move(outcome)) {}

  /// Creates a task that is already finished.
  template <class... Value>
  static Task Finished(Value&&... value) {
    auto outcome = std::make_shared<Outcome>();
    if constexpr (!std::is_void_v<T>) outcome->value.emplace(std::forward<Value>(value)...);
    outcome->status = detail::Status::Done;
    return Task(std::move(outcome));
  }

  bool WasStarted() const { return static_cast<bool>(_outcome); }
  /// True once the task has ended with a value or an error, or was stopped.
  bool IsDone() const { return _outcome && _outcome->status != detail::Status::Pending; }
  bool HasValue() const { return _outcome && _outcome->status == detail::Status::Done; }
  /// Returns the value of a finished task. Throws the error if it failed.
  T Result() const {
    if (!IsDone()) throw std::logic_error("a task was asked for its result before it was done");
    return _outcome->Result();
  }
  /// Call this if nobody waits for the task. Its errors are still logged.
  void Forget() const {}

  auto operator co_await() const {
    struct Wait : detail::OutcomeWait<Outcome> {
      using detail::OutcomeWait<Outcome>::OutcomeWait;
      T await_resume() { return this->awaited->Result(); }
    };
    return Wait(_outcome);
  }

 private:
  std::shared_ptr<Outcome> _outcome;
};

/// Creates a task that your code finishes later. If this source is destroyed before that, all
/// waiting coroutines end quietly.
template <class T = void>
class TaskSource {
 public:
  TaskSource() : _outcome(std::make_shared<Outcome>()) {}
  TaskSource(TaskSource&&) noexcept = default;
  TaskSource& operator=(TaskSource&& other) noexcept {
    Abandon();
    _outcome = std::move(other._outcome);
    return *this;
  }
  ~TaskSource() { Abandon(); }

  Task<T> GetTask() const { return Task<T>(_outcome); }
  bool IsDone() const { return _outcome->status != detail::Status::Pending; }

  /// Finishes the task. The waiting coroutines continue before this function returns. A second call
  /// does nothing.
  template <class... Value>
  void Finish(Value&&... value) {
    if (IsDone()) return;
    if constexpr (!std::is_void_v<T>) _outcome->value.emplace(std::forward<Value>(value)...);
    End(detail::Status::Done);
  }
  void Fail(std::exception_ptr error) {
    if (IsDone()) return;
    _outcome->error = std::move(error);
    End(detail::Status::Failed);
  }

 private:
  using Outcome = detail::TaskOutcome<T>;

  void End(detail::Status status) {
    auto outcome = _outcome;  // a copy, because a waiting coroutine may destroy this source
    outcome->status = status;
    if (!outcome->waiters.IsEmpty()) Scheduler::Current().Wake(outcome->waiters);
  }
  void Abandon() {
    if (_outcome && !IsDone()) End(detail::Status::Gone);
  }
  std::shared_ptr<Outcome> _outcome;
};

namespace detail {

template <class T>
struct TaskPromiseBase : Promise {
  TaskPromiseBase() : Promise(nullptr, false) {}
  template <class First, class... Rest>
  explicit TaskPromiseBase(First& first, Rest&...) : Promise(OwnerFrom(first), false) {}

  Task<T> get_return_object(std::source_location place = std::source_location::current()) {
    auto outcome = std::make_shared<TaskOutcome<T>>();
    Begin(outcome,
          std::coroutine_handle<TaskPromise<T>>::from_promise(static_cast<TaskPromise<T>&>(*this)),
          place.function_name());
    return Task<T>(std::move(outcome));
  }
};

template <class T>
struct TaskPromise : TaskPromiseBase<T> {
  using TaskPromiseBase<T>::TaskPromiseBase;
  template <class Value>
  void return_value(Value&& value) {
    static_cast<TaskOutcome<T>&>(*this->outcome).value.emplace(std::forward<Value>(value));
  }
};
template <>
struct TaskPromise<void> : TaskPromiseBase<void> {
  using TaskPromiseBase::TaskPromiseBase;
  void return_void() noexcept {}
};

}  // namespace detail
}  // namespace engine

template <class T, class... Parameters>
struct std::coroutine_traits<engine::Task<T>, Parameters...> {
  static_assert(engine::detail::AreKept<Parameters...>,
                "a task keeps its parameters across waits: take values, services by reference, and "
                "Ref<T> for things in the scene");
  using promise_type =
      typename engine::detail::PromiseFor<engine::detail::TaskPromise<T>, Parameters...>::Type;
};
