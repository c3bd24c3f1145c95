#include "engine/async/wait.h"

namespace engine {

namespace detail {
TimeAwaiter::TimeAwaiter(double seconds, bool isReal) {
  const Moment& now = Scheduler::Current().moment;
  due = (isReal ? now.real : now.game) + seconds - Slack;
  isDue =
      isReal
          ? [](FrameWait& wait,
               const Moment& moment) { return moment.real >= static_cast<TimeAwaiter&>(wait).due; }
          : [](FrameWait& wait, const Moment& moment) {
              return moment.game >= static_cast<TimeAwaiter&>(wait).due;
            };
}

TestAwaiter::TestAwaiter(bool (*test)(TestAwaiter&)) : test(test) {
  isDue = [](FrameWait& wait, const Moment&) {
    auto& self = static_cast<TestAwaiter&>(wait);
    try {
      return self.test(self);
    } catch (...) {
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
detail::QueueAwaiter NextPhysicsStep() {
  return detail::QueueAwaiter(Scheduler::Current().PhysicsStepQueue());
}
detail::QueueAwaiter EndOfFrame() {
  return detail::QueueAwaiter(Scheduler::Current().EndOfFrameQueue());
}

}  // namespace engine
