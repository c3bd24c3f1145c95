/*
 * Runs the life of a coroutine from its entry in an owner's chain to the release of its frame.
 * Sleep links its waiter into a queue, and Wake pops waiters and resumes them. A coroutine that
 * finishes hands its own waiters to Wake at once, while one that is ended early parks them in
 * _gone until RunGone. Errors collect in _failed until LogErrors.
 */
#include "engine/async/scheduler.h"

#include <stdexcept>
#include <utility>

#include "engine/log.h"
#include "engine/scene/time.h"

namespace engine {

using detail::Chain;
using detail::Coroutine;
using detail::Link;
using detail::Status;
using detail::Waiter;

namespace {
// Set by the constructor and restored by the destructor, so schedulers must be destroyed in
// reverse order.
Scheduler* current = nullptr;
}

// --- coroutines

void CoroutineOwner::EndCoroutines(Which which) {
  // After ending a coroutine, searches again from the start, because its cleanup may end or start
  // other coroutines.
  for (bool found = true; found;) {
    found = false;
    for (Link* link = _coroutines.head.next; link != &_coroutines.head; link = link->next) {
      Coroutine& coroutine = *static_cast<Coroutine::OwnerLink*>(link)->coroutine;
      if (coroutine.isDoomed || (which == Which::Routines && !coroutine.isRoutine)) continue;
      // A sleeping coroutine is destroyed together with its link, so the search must restart. A
      // running one is merely marked, and its link stays valid.
      found = !coroutine.isRunning;
      coroutine.End();
      if (found) break;
    }
  }
}

namespace detail {

void Outcome::ThrowIfNotDone() {
  // Set before throwing, so that LogErrors leaves the error to the coroutine that receives it.
  wasSeen = true;
  if (status == Status::Gone) throw Gone();
  if (status == Status::Failed) std::rethrow_exception(error);
}

Coroutine::Coroutine(CoroutineOwner* owner, bool isRoutine) : owner(owner), isRoutine(isRoutine) {
  ownerLink.coroutine = this;
  (owner ? owner->_coroutines : Scheduler::Current()._ownerless).Push(ownerLink);
}

void Coroutine::Begin(std::shared_ptr<Outcome> result, std::coroutine_handle<> self,
                      std::string_view function) {
  outcome = std::move(result);
  outcome->coroutine = this;
  outcome->function = function;
  handle = self;
}

void Coroutine::Sleep(Waiter& waiter, Chain& queue) {
  // Must come before End, which only marks a coroutine that is still running.
  isRunning = false;
  if (isDoomed) return End();
  waiter.coroutine = this;
  queue.Push(waiter);
}

void Coroutine::Resume() {
  isRunning = true;
  handle.resume();
}

void Coroutine::End() {
  isDoomed = true;
  if (isRunning) return;
  outcome->status = Status::Gone;
  outcome->coroutine = nullptr;
  // The waiters do not resume here, because End may run in the middle of an owner's destruction.
  if (current) current->_gone.Take(outcome->waiters);
  handle.destroy();
}

void Coroutine::Fail() noexcept {
  try {
    throw;
  } catch (const Gone&) {
    outcome->status = Status::Gone;
  } catch (...) {
    outcome->status = Status::Failed;
    outcome->error = std::current_exception();
    // Copies the name now, because the owner may be destroyed before LogErrors runs.
    if (owner) outcome->owner = owner->OwnerName();
    if (current) current->_failed.push_back(outcome);
  }
}

void Coroutine::Finish() noexcept {
  if (outcome->status == Status::Pending) outcome->status = Status::Done;
  outcome->coroutine = nullptr;
  Chain waiters;
  // Moved to a local chain, because destroying the frame may release the last reference to the
  // outcome.
  waiters.Take(outcome->waiters);
  handle.destroy();  // after this line, `this` no longer exists
  if (!waiters.IsEmpty() && current) current->HandOn(waiters);
}

bool InitialWait::await_ready() const noexcept {
  return !coroutine.isRoutine || !coroutine.owner || coroutine.owner->MayStartRoutine();
}

// Begin has already run, so the outcome exists. End sets it to Gone, and awaiting the refused
// routine then throws Gone.
void InitialWait::await_suspend(std::coroutine_handle<>) const noexcept {
  Coroutine& refused = coroutine;
  log::Warning("{} does not start: '{}' is switched off", refused.outcome->function,
               refused.owner->OwnerName());
  refused.isRunning = false;
  refused.End();
}

}  // namespace detail

// --- the scheduler

Scheduler::Scheduler() : _outer(current) {
  current = this;
}

Scheduler::~Scheduler() {
  // Ending these coroutines can fill _gone, and resuming those waiters can add errors, hence the
  // order. `current` must stay set until the end, because these steps use it.
  EndOwnerless();
  RunGone();
  LogErrors();
  current = _outer;
}

Scheduler& Scheduler::Current() {
  if (!current) throw std::logic_error("a coroutine was started, but there is no world to run it");
  return *current;
}

void Scheduler::Wake(Chain& waiters) {
  Chain ready;
  ready.Take(waiters);
  // While this is set, HandOn appends to `ready` instead of calling Wake again, so a long line of
  // waiting coroutines does not nest. A nested Wake puts the outer list back when it is done.
  Chain* outer = std::exchange(_ready, &ready);
  while (Link* link = ready.Pop()) {
    Coroutine& coroutine = *static_cast<Waiter*>(link)->coroutine;
    // Skips coroutines whose owner is being destroyed. These coroutines end together with their
    // owner.
    if (!coroutine.owner || coroutine.owner->MayResume()) coroutine.Resume();
  }
  _ready = outer;
}

void Scheduler::HandOn(Chain& waiters) {
  if (_ready)
    _ready->Take(waiters);
  else
    Wake(waiters);
}

void Scheduler::WakeAll(Chain& queue) {
  Chain due;  // coroutines to wake now; those that wait again wake in a later call
  due.Take(queue);
  Wake(due);
}

void Scheduler::WaitForFrame(Coroutine& coroutine, detail::FrameWait& wait) {
  wait.since = Time::Frame();
  coroutine.Sleep(wait, _frame);
}

void Scheduler::RunFrame() {
  Chain sleeping;
  // Emptying _frame first means that waits added during this pass are not visited until the next
  // one.
  sleeping.Take(_frame);
  while (Link* link = sleeping.Pop()) {
    auto& wait = static_cast<detail::FrameWait&>(*link);
    // A wait begun in frame 7 is not tested before frame 8, even if it is due at once.
    if (wait.since < Time::Frame() && wait.isDue(wait)) {
      Chain due;
      due.Push(wait);
      Wake(due);
    } else {
      _frame.Push(wait);
    }
  }
}

bool Scheduler::RunGone() {
  // The loop below repeats because a resumed coroutine may end others, whose waiters land in _gone
  // again.
  if (_gone.IsEmpty()) return false;
  while (!_gone.IsEmpty()) WakeAll(_gone);
  return true;
}

void Scheduler::LogErrors() {
  const auto failed = std::exchange(_failed, {});
  for (const auto& outcome : failed) {
    // If the receiving coroutine does not catch the error, it fails too, and its own outcome is in
    // the list.
    if (outcome->wasSeen) continue;
    const std::string where = outcome->owner.empty() ? "" : fmt::format(" on '{}'", outcome->owner);
    try {
      std::rethrow_exception(outcome->error);
    } catch (const std::exception& error) {
      log::Error("{}{}: {}", outcome->function, where, error.what());
    } catch (...) {
      log::Error("{}{}: an unknown error", outcome->function, where);
    }
  }
}

void Scheduler::EndOwnerless() {
  // Pop unlinks first, so the loop advances even if End merely marks a running coroutine.
  while (Link* link = _ownerless.Pop()) {
    Coroutine& coroutine = *static_cast<Coroutine::OwnerLink*>(link)->coroutine;
    coroutine.End();
  }
}

}  // namespace engine
