// Ref<T>: how anything in the scene is kept. A reference to something that was destroyed reads as
// none; using it is an error that can be caught, never a crash.
//
//   Ref<Animator> animator;                  // set by the template
//   if (animator) animator->Play("Show");
//
// It is copied like a number, and works for classes that are only declared and for interfaces that
// components implement.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>

#include "engine/type_name.h"

namespace engine {

/// Every object and component has one of these numbered places. When it dies the place's generation
/// grows, and all references to it are none.
struct Handle {
  uint32_t slot = 0;
  uint32_t generation = 0;

  bool IsAlive() const;
  bool operator==(const Handle&) const = default;
};

namespace handles {
extern uint32_t* generations;  // by slot; slot 0 belongs to nobody
Handle Take();
void Release(Handle handle);
}  // namespace handles

inline bool Handle::IsAlive() const {
  return handles::generations[slot] == generation;
}

/// Somebody used a reference to nothing.
class MissingReference : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

namespace detail {
[[noreturn]] void ThrowMissing(std::string_view type, bool wasSet);
template <class T>
Handle HandleOf(T& thing);  // in component.h
}  // namespace detail

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T& thing) : _thing(&thing), _handle(detail::HandleOf(thing)) {}
  Ref(T* thing, Handle handle) : _thing(thing), _handle(handle) {}
  template <class Other>
    requires(!std::is_same_v<Other, T> && std::is_convertible_v<Other*, T*>)
  Ref(const Ref<Other>& other)
      : _thing(other ? static_cast<T*>(other.Get()) : nullptr), _handle(other.GetHandle()) {}

  explicit operator bool() const { return _handle.IsAlive(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!_handle.IsAlive()) detail::ThrowMissing(ShortTypeName<T>(), _handle.slot != 0);
    return *_thing;
  }
  /// None is a null pointer. Good until the end of the frame at most: keep the Ref, not this.
  T* Get() const { return _handle.IsAlive() ? _thing : nullptr; }
  Handle GetHandle() const { return _handle; }

  /// Two references to nothing are equal.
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
