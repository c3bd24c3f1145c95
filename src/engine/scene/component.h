// A part that gives an object of the scene its behaviour, such as a wheel, a counter or a camera.
//
// The life of a component:
// 1. The constructor runs. Services and other components are not available yet.
// 2. The template sets the component's members.
// 3. `void Constructor(IFoo&, …)` receives the services.
// 4. OnCreated and OnEnabled run. Then the code that created the object can configure it.
// 5. OnStart runs before the first step. Then the steps run, such as OnUpdate.
// 6. OnDisabled and OnDestroyed run. The memory is freed at the end of the frame.
//
// Overrides of OnUpdate, OnLateUpdate and OnPhysicsStep must not call the base version, which
// switches the step off.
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

/// Describes one class of components.
struct ComponentType {
  std::string_view name;
  Component* (*make)();
  void (*inject)(Container&, Component*);  // null if the class needs no services
  int number = 0;  // counts the classes, in the order in which their first components are created
  // Flags of the methods that the class does not override, such as OnUpdate. A flag is set after
  // the first call of the method.
  uint16_t missingSteps = 0;
};

/// A fast dynamic_cast to one class or interface. Remembers the result for each class of
/// components.
class CastTable {
 public:
  constexpr explicit CastTable(void* (*cast)(Component&)) : _cast(cast) {}
  void* Cast(Component& component);

 private:
  static constexpr int Unknown = INT32_MIN, None = INT32_MIN + 1;
  void* (*_cast)(Component&);
  // For each class of components: how many bytes to add to a component's address to get a pointer
  // of the wanted type. ComponentType::number is the index.
  std::vector<int> _offsets;
};

}  // namespace detail

/// Returns the component as another class or interface. Returns null if it is not of that type.
template <class T>
T* Cast(Component& component);

class Component : public CoroutineOwner {
 public:
  SceneObject& object;
  Transform& transform;
  World& world;

  /// True if the component itself is switched on. While it is off, OnUpdate and the other steps do
  /// not run. Its routines and events continue.
  bool IsEnabled() const { return _flags & Enabled; }
  void SetEnabled(bool isEnabled);
  /// True if the component, its object and all parents of the object are switched on.
  bool IsActive() const { return (_flags & (Active | Living)) == (Active | Living); }
  /// Destroys the component at the end of the frame. From now on, searches no longer find it.
  void Destroy();
  bool IsDying() const { return !(_flags & Living); }

  // These functions search for other components on this object, its children or its parents. They
  // return an empty Ref if there is none.
  template <class T>
  Ref<T> Get() const;
  template <class T>
  Ref<T> GetInChildren() const;
  template <class T>
  Ref<T> GetInParents() const;

  Handle GetHandle() const { return _handle; }
  std::string OwnerName() const override;  // the object's path, such as "GameHud/Coins"
  std::string_view ClassName() const { return _type.name; }

 protected:
  Component() noexcept;  // ends the program unless SceneObject::Add creates the component
  ~Component() override;

  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnStart() {}
  virtual void OnPhysicsStep() { _flags &= ~WantsPhysicsStep; }  // called every 0.02 s of game time
  // Called every frame in which game time passes, so not in a pause.
  virtual void OnUpdate() { _flags &= ~WantsUpdate; }
  // Called every frame, also in a pause, after animators and routines.
  virtual void OnLateUpdate() { _flags &= ~WantsLateUpdate; }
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
    Enabled = 1,  // the component itself is switched on
    Living = 2,   // the component is not being destroyed
    Injected = 4,
    Created = 8,  // OnCreated was called
    Active = 16,  // OnEnabled was called, and OnDisabled was not called since
    Started = 32,
    WantsPhysicsStep = 64,
    WantsUpdate = 128,
    WantsLateUpdate = 256,
    Buried = 512,  // will be deleted at the end of this frame
  };

  uint16_t _flags = Enabled | Living | WantsPhysicsStep | WantsUpdate | WantsLateUpdate;
  Handle _handle;
  detail::ComponentType& _type;
};

namespace detail {
template <class T>
Handle HandleOf(T& thing) {
  if constexpr (requires { thing.GetHandle(); })
    return thing.GetHandle();
  else  // T is an interface that components implement
    return dynamic_cast<const Component&>(thing).GetHandle();
}

template <class T>
void* DynamicCast(Component& component) {
  return dynamic_cast<T*>(&component);
}
/// The table is never destroyed, because components may still be searched while the program ends.
template <class T>
[[clang::no_destroy]] inline constinit CastTable CastTableOf{DynamicCast<T>};
}  // namespace detail

template <class T>
T* Cast(Component& component) {
  return static_cast<T*>(detail::CastTableOf<T>.Cast(component));
}

}  // namespace engine
