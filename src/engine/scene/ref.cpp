#include "engine/scene/ref.h"

#include <vector>

namespace engine {
namespace {

// Slot 0 belongs to no object, and its generation is 1. An empty handle has slot 0 and generation
// 0. So an empty handle never counts as alive.
uint32_t nobody = 1;

struct Places {
  std::vector<uint32_t> generations{1};
  std::vector<uint32_t> free;
};

// This object is never freed, because references may still be checked while the program ends.
Places& All() {
  static Places& places = *new Places;
  return places;
}

}  // namespace

namespace handles {

uint32_t* generations = &nobody;

Handle Take() {
  Places& all = All();
  if (all.free.empty()) {
    all.free.push_back(static_cast<uint32_t>(all.generations.size()));
    all.generations.push_back(1);
    generations = all.generations.data();
  }
  const uint32_t slot = all.free.back();
  all.free.pop_back();
  return {slot, all.generations[slot]};
}

void Release(Handle handle) {
  if (!handle.IsAlive()) return;
  Places& all = All();
  ++all.generations[handle.slot];
  all.free.push_back(handle.slot);
}

}  // namespace handles

void detail::ThrowMissing(TypeKey type, const Handle& handle) {
  const bool wasSet = handle.slot != 0;
  throw MissingReference(std::string(ShortName(*type)) + (wasSet ? " is gone" : " was never set"));
}

}  // namespace engine
