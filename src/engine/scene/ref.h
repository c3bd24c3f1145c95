// Refers to an object or component in the scene. When the object or component is destroyed, the
// reference becomes empty. Using an empty reference throws an exception instead of crashing.
//
//   Ref<Animator> animator;                  // set by the template
//   if (animator) animator->Play("Show");
//
// A Ref is cheap to copy. It also works for classes that are only declared, and for interfaces of
// components.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>

#include "engine/type_name.h"

namespace engine {

/// Identifies an object or component by a slot and a generation number. When the object is
/// destroyed, the slot gets the next generation number. This makes all references to the object
/// empty.
struct Handle {
  uint32_t slot = 0;
  uint32_t generation = 0;

  bool IsAlive() const;
  bool operator==(const Handle&) const = default;
};

namespace handles {
/// The current generation number of each slot. Slot 0 belongs to no object and keeps number 1.
extern uint32_t* generations;
constexpr Handle Forever{0, 1};  // always alive
Handle Take();
void Release(Handle handle);
}  // namespace handles

inline bool Handle::IsAlive() const {
  return handles::generations[slot] == generation;
}

/// Thrown when code uses an empty reference.
class MissingReference : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

namespace detail {
/// The result of a search: a component, already converted to the class or interface that was
/// wanted.
struct Found {
  void* thing = nullptr;
  Handle handle;
};
[[noreturn]] void ThrowMissing(TypeKey type, const Handle& handle);
template <class T>
Handle HandleOf(T& thing);  // defined in component.h
}  // namespace detail

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T& thing) : _thing(&thing), _handle(detail::HandleOf(thing)) {}
  Ref(T* thing, Handle handle) : _thing(thing), _handle(handle) {}
  explicit Ref(const detail::Found& found)
      : _thing(static_cast<T*>(found.thing)), _handle(found.handle) {}
  template <class Other>
    requires(!std::is_same_v<Other, T> && std::is_convertible_v<Other*, T*>)
  Ref(const Ref<Other>& other)
      : _thing(other ? static_cast<T*>(other.Get()) : nullptr), _handle(other.GetHandle()) {}

  explicit operator bool() const { return _handle.IsAlive(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!_handle.IsAlive()) detail::ThrowMissing(KeyOf<T>(), _handle);
    return *_thing;
  }
  /// Returns a pointer, or null if the reference is empty. Do not keep the pointer, because it may
  /// become invalid at the end of the frame. Keep the Ref instead.
  T* Get() const { return _handle.IsAlive() ? _thing : nullptr; }
  Handle GetHandle() const { return _handle; }

  /// True if both refer to the same object. Two empty references are equal.
  template <class Other>
  bool operator==(const Ref<Other>& other) const {
    return static_cast<const void*>(Get()) == static_cast<const void*>(other.Get()) ||
           (*this && other && _handle == other.GetHandle());
  }
  bool operator==(std::nullptr_t) const { return !_handle.IsAlive(); }

 private:
  T* _thing = nullptr;
  Handle _handle;
};

template <class T>
Ref(T&) -> Ref<T>;

}  // namespace engine
