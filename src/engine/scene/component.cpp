/*
 * Changes a component's flags and tells the world when more must follow. SetEnabled reaches the
 * world only for a living component on an awake, active object; otherwise just the flag changes.
 */
#include "engine/scene/component.h"

#include "engine/scene/world.h"

namespace engine {
namespace detail {

void* CastTable::Cast(Component& component) {
  const size_t number = static_cast<size_t>(component._type.number);
  if (number >= _offsets.size()) _offsets.resize(number + 1, Unknown);
  int& offset = _offsets[number];
  char* const start = reinterpret_cast<char*>(&component);
  if (offset == Unknown) {
    void* found = _cast(component);
    // If the component starts at address 1000 and the wanted type at 1016, this stores 16. A
    // failed cast is stored too, so it is not tried again.
    offset = found ? static_cast<int>(static_cast<char*>(found) - start) : None;
  }
  return offset == None ? nullptr : start + offset;
}

}  // namespace detail

Component::~Component() {
  handles::Release(_handle);
}

bool Component::MayStartRoutine() const {
  return object.IsActive() && !IsDying();
}

std::string Component::OwnerName() const {
  return object.Path();
}

void Component::SetEnabled(bool isEnabled) {
  if (isEnabled == IsEnabled()) return;
  _flags ^= Enabled;
  if (!object._isAwake || !object.IsActive() || IsDying()) return;
  if (isEnabled)
    world.Enable(*this);
  else
    world.Disable(*this);
}

void Component::Destroy() {
  if (IsDying()) return;
  _flags &= ~Living;
  world._dyingComponents.push_back(this);
}

}  // namespace engine
