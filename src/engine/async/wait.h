// Functions for waiting in a routine or task. `co_await` also accepts another routine or task.
//
//   co_await NextFrame();  co_await EndOfFrame();  co_await NextPhysicsStep();
//   co_await Seconds(3);   // of game time, which stops in a pause; RealSeconds(3) doesn't
//   co_await Until([&] { return _isLoaded; });  // checked once a frame
//   for (Rhythm steps(0.05); …;) { …; co_await steps.Next(); }
#pragma once
#include "engine/async/scheduler.h"

namespace engine {

namespace detail {

struct FrameAwaiter : FrameWait {
  bool await_ready() const noexcept { return false; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> handle) {
    Scheduler::Current().WaitForFrame(handle.promise(), *this);
  }
  void await_resume() const noexcept {}
};

struct NextFrameAwaiter : FrameAwaiter {
  NextFrameAwaiter() {
    isDue = [](FrameWait&) { return true; };
  }
};

struct TimeAwaiter : FrameAwaiter {
  static constexpr double Slack = 1e-6;  // tolerance, because adding up many frames is not exact
  double due;
  TimeAwaiter(double seconds, bool isReal);
};

struct TestAwaiter : FrameAwaiter {
  bool (*test)(TestAwaiter&);
  std::exception_ptr error;
  explicit TestAwaiter(bool (*test)(TestAwaiter&));
  void await_resume() const;  // throws the error again that `test` has thrown, if any
};

template <class Function>
struct UntilAwaiter : TestAwaiter {
  Function function;
  explicit UntilAwaiter(Function function) : TestAwaiter(Call), function(std::move(function)) {}
  static bool Call(TestAwaiter& self) { return static_cast<UntilAwaiter&>(self).function(); }
};

struct QueueAwaiter : Waiter {
  Chain& queue;
  explicit QueueAwaiter(Chain& queue) : queue(queue) {}
  bool await_ready() const noexcept { return false; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> handle) {
    handle.promise().Sleep(*this, queue);
  }
  void await_resume() const noexcept {}
};

}  // namespace detail

detail::NextFrameAwaiter NextFrame();
detail::TimeAwaiter Seconds(double seconds);
detail::TimeAwaiter RealSeconds(double seconds);
detail::QueueAwaiter NextPhysicsStep();
detail::QueueAwaiter EndOfFrame();

/// Waits again and again for the same time. Use it for a quick loop instead of Seconds. Each wait
/// ends with a frame, so a loop with Seconds(0.05) takes 0.05 s on some screens, and 0.056 s on
/// others. If `isReal` is true, the time also passes in a pause, as with RealSeconds.
class Rhythm {
 public:
  explicit Rhythm(double seconds, bool isReal = false);
  detail::TimeAwaiter Next();

 private:
  double _seconds, _next;
  bool _isReal;
};

template <class Function>
detail::UntilAwaiter<Function> Until(Function test) {
  return detail::UntilAwaiter<Function>(std::move(test));
}

}  // namespace engine
