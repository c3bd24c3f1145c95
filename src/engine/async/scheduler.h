// Wakes sleeping coroutines when their time has come. Only the world calls this class. Game code
// just writes `co_await Seconds(3)`.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/async/coroutine.h"

namespace engine {

namespace detail {
/// Lets a coroutine sleep until `isDue` returns true, at least until the next frame.
struct FrameWait : Waiter {
  bool (*isDue)(FrameWait&) = nullptr;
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

  // The world calls this function and the next ones in each frame, in this order.
  void RunPhysicsStep() { WakeAll(_physicsStep); }
  void RunFrame();
  void RunEndOfFrame() { WakeAll(_endOfFrame); }
  /// Resumes coroutines whose awaited task was destroyed or stopped. Returns false if there were
  /// none.
  bool RunGone();
  void LogErrors();
  /// Ends the coroutines of services at shutdown. They have no owner that would end them.
  void EndOwnerless();

  // Awaiters call these functions to put a coroutine to sleep.
  void WaitForFrame(detail::Coroutine& coroutine, detail::FrameWait& wait);
  detail::Chain& PhysicsStepQueue() { return _physicsStep; }
  detail::Chain& EndOfFrameQueue() { return _endOfFrame; }

  /// Resumes the coroutines in `waiters` at once. If one of them ends, also resumes the coroutines
  /// that were waiting for it.
  void Wake(detail::Chain& waiters);

 private:
  friend struct detail::Coroutine;
  /// Resumes the coroutines in `waiters`. If Wake is running, adds them to its list. Otherwise
  /// calls Wake.
  void HandOn(detail::Chain& waiters);
  void WakeAll(detail::Chain& queue);

  Scheduler* _outer;
  // While Wake runs, the coroutines that it still has to resume. Otherwise null.
  detail::Chain* _ready = nullptr;
  detail::Chain _frame, _physicsStep, _endOfFrame, _gone, _ownerless;
  std::vector<std::shared_ptr<detail::Outcome>> _failed;
};

}  // namespace engine
