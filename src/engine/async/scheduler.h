// Wakes sleeping coroutines when their time has come. The world calls it. Game code only writes
// `co_await Seconds(3)`.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/async/coroutine.h"

namespace engine {

/// The current time of the game.
struct Moment {
  int64_t frame = 0;
  double game = 0;  // seconds; stands still during a pause
  double real = 0;  // seconds; 1/60 more each frame, also during a pause
};

namespace detail {
/// Lets a coroutine sleep until `isDue` returns true, at least until the next frame.
struct FrameWait : Waiter {
  bool (*isDue)(FrameWait&, const Moment&) = nullptr;
  int64_t since = 0;  // the frame in which the wait began
};
}  // namespace detail

class Scheduler {
 public:
  Scheduler();
  ~Scheduler();
  Scheduler(const Scheduler&) = delete;

  /// Returns the scheduler of the current world. Only one is active at a time.
  static Scheduler& Current();

  Moment moment;

  // The world calls these functions each frame, in this order.
  void RunPhysicsStep() { WakeAll(_physicsStep); }
  void RunFrame();
  void RunEndOfFrame() { WakeAll(_endOfFrame); }
  /// Resumes coroutines whose awaited task was destroyed or stopped. Returns false if there were
  /// none.
  bool RunGone();
  void LogErrors();
  /// Ends all coroutines without an owner, which belong to services. Used at shutdown.
  void EndOwnerless();

  // Awaiters call these functions to put a coroutine to sleep.
  void WaitForFrame(detail::Coroutine& coroutine, detail::FrameWait& wait);
  detail::List& PhysicsStepQueue() { return _physicsStep; }
  detail::List& EndOfFrameQueue() { return _endOfFrame; }

  /// Resumes these waiters before it returns. Also resumes all coroutines that wait for them to
  /// end.
  void Wake(detail::List& waiters);

 private:
  friend struct detail::Coroutine;
  /// If Wake is running, it resumes these waiters, too. Otherwise resumes them at once.
  void HandOn(detail::List& waiters);
  void WakeAll(detail::List& queue);

  Scheduler* _outer;
  // While Wake runs, the coroutines that it still has to resume. Otherwise null.
  detail::List* _ready = nullptr;
  detail::List _frame, _physicsStep, _endOfFrame, _gone, _ownerless;
  std::vector<detail::Held<detail::Outcome>> _failed;
};

}  // namespace engine
