// Wakes sleeping coroutines when their time has come. The world drives it; game code only writes
// `co_await Seconds(3)`.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/async/coroutine.h"

namespace engine {

/// Where the game stands in time.
struct Moment {
  int64_t frame = 0;
  double game = 0;  // seconds; stands still while the time scale is 0
  double real = 0;  // seconds, 1/60 a frame whatever the time scale
};

namespace detail {
/// Waits for a later frame in which `isDue` holds.
struct FrameWait : Waiter {
  bool (*isDue)(FrameWait&, const Moment&) = nullptr;
  int64_t since = 0;  // the frame in which the wait began: never over before the next one
};
}  // namespace detail

class Scheduler {
 public:
  Scheduler();
  ~Scheduler();
  Scheduler(const Scheduler&) = delete;

  /// The one that is alive. There is one at a time.
  static Scheduler& Current();

  Moment moment;

  // Called by the frame, in this order.
  void RunPhysicsStep() { WakeAll(_physicsStep); }
  void RunFrame();
  void RunEndOfFrame() { WakeAll(_endOfFrame); }
  /// Tells everybody who waited for something that died. True if there was anybody.
  bool RunGone();
  void LogErrors();
  /// Ends the coroutines that belong to nobody: those of services, at shutdown.
  void EndOwnerless();

  // Used by the awaiters.
  void WaitForFrame(detail::Coroutine& coroutine, detail::FrameWait& wait);
  detail::List& PhysicsStepQueue() { return _physicsStep; }
  detail::List& EndOfFrameQueue() { return _endOfFrame; }

  /// Resumes these, and all whom their ends wake, before it returns.
  void Wake(detail::List& waiters);

 private:
  friend struct detail::Coroutine;
  /// The loop that runs now resumes them; without one, here.
  void HandOn(detail::List& waiters);
  void WakeAll(detail::List& queue);

  Scheduler* _outer;
  detail::List* _ready = nullptr;  // of the loop that runs now
  detail::List _frame, _physicsStep, _endOfFrame, _gone, _ownerless;
  std::vector<detail::Held<detail::Outcome>> _failed;
};

}  // namespace engine
