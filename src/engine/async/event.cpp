#include "engine/async/event.h"

#include "engine/async/coroutine.h"
#include "engine/log.h"

namespace engine::detail {

void Subscribers::Add(Slot slot) {
  auto& slots = Change();
  std::erase_if(slots, [](const Slot& old) { return old.IsDead(); });
  slots.push_back(std::move(slot));
}

void Subscribers::Remove(const Slot& wanted) {
  if (!_slots) return;
  for (size_t i = _slots->size(); i-- > 0;) {
    const Slot& slot = (*_slots)[i];
    if (slot.subscriber != wanted.subscriber || slot.function ||
        std::memcmp(slot.method, wanted.method, sizeof slot.method) != 0)
      continue;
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
    if (slot.IsDead()) continue;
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
