// A piece of behaviour on an object of the scene: a wheel, a counter, a camera.
//
// Its life: constructor (no services, no neighbours yet) -> members set by the template ->
// `void Constructor(IFoo&, …)` with its services -> OnCreated -> OnEnabled -> whoever created it
// configures it -> OnStart, before its first step -> steps -> OnDisabled -> OnDestroyed -> memory,
// at the end of the frame.
//
// An override of a step never calls the base version: that one only says that there is no step.
#pragma once
#include <string>
#include <vector>

#include "engine/async/coroutine.h"
#include "engine/scene/ref.h"
#include "engine/scene/transform.h"

namespace engine {

class Component;
class Container;
class SceneObject;
class World;

namespace detail {

/// What the layer knows about a class of components.
struct ComponentType {
  std::string_view name;
  void (*inject)(Container&, Component&);
  int number;
  mutable uint16_t missingSteps = 0;  // that it does not override, as far as known
  ComponentType(std::string_view name, void (*inject)(Container&, Component&));
};

/// Remembers for one class or interface how to reach it from each class of components.
class CastTable {
 public:
  explicit CastTable(void* (*cast)(Component&)) : _cast(cast) {}
  void* Cast(Component& component);

 private:
  static constexpr int Unknown = INT32_MIN, None = INT32_MIN + 1;
  void* (*_cast)(Component&);
  std::vector<int> _offsets;  // by number of the component's class
};

}  // namespace detail

/// The component as another class or interface, or null.
template <class T>
T* Cast(Component& component);

class Component : public CoroutineOwner {
 public:
  SceneObject& object;
  Transform& transform;
  World& world;

  /// Its own switch. Off: no frame and physics steps; routines, events and methods go on.
  bool IsEnabled() const { return _flags & Enabled; }
  void SetEnabled(bool isEnabled);
  /// Switched on, and so is its object with all above it.
  bool IsActive() const { return (_flags & (Active | Living)) == (Active | Living); }
  /// Takes effect at the end of the frame; look-ups skip it at once.
  void Destroy();
  bool IsDying() const { return !(_flags & Living); }

  // Neighbours; none if there is none (see SceneObject).
  template <class T>
  Ref<T> Get() const;
  template <class T>
  Ref<T> GetInChildren() const;
  template <class T>
  Ref<T> GetInParents() const;

  Handle GetHandle() const { return _handle; }
  std::string OwnerName() const override;  // "GameHud/Coins"
  std::string_view ClassName() const { return _type.name; }

 protected:
  Component();
  ~Component() override;

  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnStart() {}
  virtual void OnPhysicsStep() { _flags &= ~WantsPhysicsStep; }  // every 0.02 s of game time
  virtual void OnUpdate() { _flags &= ~WantsUpdate; }            // every frame
  virtual void OnLateUpdate() { _flags &= ~WantsLateUpdate; }    // after animators and routines
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  virtual void OnAppPause(bool isPaused) {}
  virtual void OnAppQuit() {}

  bool MayResume() const override { return _flags & Living; }
  bool MayStartRoutine() const override;

 private:
  friend class SceneObject;
  friend class World;
  friend class detail::CastTable;

  enum Flag : uint16_t {
    Enabled = 1,  // its own switch
    Living = 2,   // not asked to be destroyed
    Injected = 4,
    Created = 8,  // OnCreated was called
    Active = 16,  // OnEnabled was called, and no OnDisabled since
    Started = 32,
    WantsPhysicsStep = 64,
    WantsUpdate = 128,
    WantsLateUpdate = 256,
    Buried = 512,  // this frame's end takes it
  };

  uint16_t _flags = Enabled | Living | WantsPhysicsStep | WantsUpdate | WantsLateUpdate;
  Handle _handle;
  const detail::ComponentType& _type;
};

namespace detail {
template <class T>
Handle HandleOf(T& thing) {
  if constexpr (requires { thing.GetHandle(); })
    return thing.GetHandle();
  else  // an interface that a component implements
    return dynamic_cast<const Component&>(thing).GetHandle();
}
}  // namespace detail

template <class T>
T* Cast(Component& component) {
  if constexpr (std::is_same_v<T, Component>) {
    return &component;
  } else {
    static detail::CastTable table(
        [](Component& component) -> void* { return dynamic_cast<T*>(&component); });
    return static_cast<T*>(table.Cast(component));
  }
}

}  // namespace engine
