/*
 * Builds the awaiters for co_await. Time and test awaiters put their condition in isDue, which
 * casts the FrameWait back to its own type to reach the data. The queue awaiters instead sleep in
 * a chain of the current scheduler.
 */
#include "engine/async/wait.h"

#include "engine/scene/time.h"

namespace engine {

namespace detail {
TimeAwaiter::TimeAwaiter(double seconds, bool isReal) {
  due = (isReal ? Time::RealNow() : Time::Now()) + seconds - Slack;
  isDue =
      isReal
          ? [](FrameWait& wait) { return Time::RealNow() >= static_cast<TimeAwaiter&>(wait).due; }
          : [](FrameWait& wait) { return Time::Now() >= static_cast<TimeAwaiter&>(wait).due; };
}

TestAwaiter::TestAwaiter(bool (*test)(TestAwaiter&)) : test(test) {
  isDue = [](FrameWait& wait) {
    auto& self = static_cast<TestAwaiter&>(wait);
    try {
      return self.test(self);
    } catch (...) {
      // Counts as due, so that the wait ends and await_resume can throw the error in the waiting
      // coroutine.
      self.error = std::current_exception();
      return true;
    }
  };
}

void TestAwaiter::await_resume() const {
  if (error) std::rethrow_exception(error);
}
}  // namespace detail

detail::NextFrameAwaiter NextFrame() {
  return {};
}
detail::TimeAwaiter Seconds(double seconds) {
  return {seconds, false};
}
detail::TimeAwaiter RealSeconds(double seconds) {
  return {seconds, true};
}
Rhythm::Rhythm(double seconds, bool isReal)
    : _seconds(seconds), _next(isReal ? Time::RealNow() : Time::Now()), _isReal(isReal) {}

detail::TimeAwaiter Rhythm::Next() {
  // Counts from the planned time, so lateness doesn't add up: with steps of 0.05 from 0, after a
  // wake at 0.056 the next wait is 0.044.
  _next += _seconds;
  return {_next - (_isReal ? Time::RealNow() : Time::Now()), _isReal};
}

detail::QueueAwaiter NextPhysicsStep() {
  return detail::QueueAwaiter(Scheduler::Current().PhysicsStepQueue());
}
detail::QueueAwaiter EndOfFrame() {
  return detail::QueueAwaiter(Scheduler::Current().EndOfFrameQueue());
}

}  // namespace engine
