// A routine is a function that can wait in the middle of its code. A call starts the routine and
// runs it up to its first wait. The routine ends early if it is stopped, or if its object is
// switched off or destroyed.
//
//   Routine GameCoinsViewer::HideLater() {
//     co_await Seconds(3);
//     animator.SetBool("Show", false);
//   }
//   _hide.Stop();          // does nothing if the routine has ended
//   _hide = HideLater();
#pragma once
#include "engine/async/coroutine.h"

namespace engine {

class Routine {
 public:
  struct Promise;

  Routine() = default;

  bool IsRunning() const { return _outcome && _outcome->coroutine; }
  void Stop() {
    if (IsRunning()) _outcome->coroutine->End();
  }

  /// Lets another routine or task wait until this routine has ended.
  auto operator co_await() const {
    struct Wait : detail::OutcomeWait<detail::Outcome> {
      using OutcomeWait::OutcomeWait;
      void await_resume() { awaited->ThrowIfNotDone(); }
    };
    return Wait(_outcome);
  }

 private:
  explicit Routine(std::shared_ptr<detail::Outcome> outcome) : _outcome(std::move(outcome)) {}
  std::shared_ptr<detail::Outcome> _outcome;
};

struct Routine::Promise : detail::Promise {
  Promise() : detail::Promise(nullptr, true) {}
  template <class First, class... Rest>
  explicit Promise(First& first, Rest&...) : detail::Promise(detail::OwnerFrom(first), true) {}

  Routine get_return_object(std::source_location place = std::source_location::current()) {
    auto outcome = std::make_shared<detail::Outcome>();
    Begin(outcome, std::coroutine_handle<Promise>::from_promise(*this), place.function_name());
    return Routine(std::move(outcome));
  }
  void return_void() noexcept {}
};

}  // namespace engine

template <class... Parameters>
struct std::coroutine_traits<engine::Routine, Parameters...> {
  static_assert(engine::detail::AreKept<Parameters...>,
                "a routine keeps its parameters across waits: take values, services by reference, "
                "and Ref<T> for things in the scene");
  using promise_type =
      typename engine::detail::PromiseFor<engine::Routine::Promise, Parameters...>::Type;
};
