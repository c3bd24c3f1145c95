/*
 * Keeps the subscribers in a shared vector that is copied before a change if a call is using it.
 * ForEach holds its own reference for the whole call, which raises the use count that Change
 * checks, so additions and removals take effect from the next call.
 */
#include "engine/async/event.h"

#include "engine/async/coroutine.h"
#include "engine/log.h"
#include "engine/scene/scene_object.h"

namespace engine::detail {

Handle Subscribers::LifeOf(const Component* subscriber) {
  return subscriber->GetHandle();
}
Handle Subscribers::LifeOf(const SceneObject* subscriber) {
  return subscriber->GetHandle();
}
// C++ prefers a conversion to a base class over one to void*, so classes derived from Component or
// SceneObject use the overloads above.
Handle Subscribers::LifeOf(const void*) {
  return handles::Forever;
}

void Subscribers::Add(const void* subscriber, Handle life, Method method, void (*call)()) {
  Add({const_cast<void*>(subscriber), life, method, nullptr, call});
}

void Subscribers::Add(const void* owner, Handle life, Closure* function, void (*call)()) {
  Add({const_cast<void*>(owner), life, nullptr, std::shared_ptr<Closure>(function), call});
}

void Subscribers::Add(Slot slot) {
  auto& slots = Change();
  // Dead slots are dropped here, while ForEach merely skips them.
  std::erase_if(slots, [](const Slot& old) { return !old.life.IsAlive(); });
  slots.push_back(std::move(slot));
}

void Subscribers::Remove(const void* subscriber, Method method) {
  if (!_slots) return;
  // Searches from the back: with equal subscriptions at 0 and 2, index 2 goes.
  for (size_t i = _slots->size(); i-- > 0;) {
    const Slot& slot = (*_slots)[i];
    if (slot.subscriber != subscriber || slot.method != method) continue;
    // The index also fits a copy, which keeps the order.
    auto& slots = Change();
    slots.erase(slots.begin() + static_cast<std::ptrdiff_t>(i));
    return;
  }
}

void Subscribers::RemoveAll(const void* subscriber) {
  if (_slots)
    std::erase_if(Change(), [&](const Slot& slot) { return slot.subscriber == subscriber; });
}

std::vector<Subscribers::Slot>& Subscribers::Change() {
  if (!_slots)
    _slots = std::make_shared<std::vector<Slot>>();
  else if (_slots.use_count() > 1)  // a call is using the list, so the change goes into a copy
    _slots = std::make_shared<std::vector<Slot>>(*_slots);
  return *_slots;
}

void Subscribers::ForEach(FunctionRef<void(const Slot&)> call) const {
  const auto slots = _slots;  // a copy, because subscribers may change the list during the call
  if (!slots) return;
  for (const Slot& slot : *slots) {
    if (!slot.life.IsAlive()) continue;
    // Gone derives from std::exception, so its handler must come first to keep it out of the log.
    try {
      call(slot);
    } catch (const Gone&) {
    } catch (const std::exception& error) {
      log::Error("an event's subscriber failed: {}", error.what());
    } catch (...) {
      log::Error("an event's subscriber failed: an unknown error");
    }
  }
}

}  // namespace engine::detail
