// An object in the scene. It has a name, a position, components and child objects.
//
// A template builds it:
//   void DrawFinish(SceneObject& gate) {
//     auto& finish = gate.Add<Finish>();
//     finish.fireworks = gate.Child("Fireworks").Add<FinishGateFireworks>();
//   }
//   SceneObject& gate = world.Create("Finish", DrawFinish);
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/container/container.h"
#include "engine/function_ref.h"
#include "engine/scene/component.h"

namespace engine {

class Scene;

class SceneObject final : public CoroutineOwner {
 public:
  std::string name;
  int layer = 0;
  World& world;
  Transform transform;

  /// Switches the object on or off. Before this function returns, it calls OnCreated, OnEnabled or
  /// OnDisabled for the object and its children.
  void SetActive(bool isActive);
  bool IsActiveItself() const { return _isActive; }
  /// True if the object and all its parents are switched on.
  bool IsActive() const { return _isActiveInScene && !_isDying; }

  /// Creates a child object.
  SceneObject& Child(std::string_view childName, FunctionRef<void(SceneObject&)> build = {});
  template <class T>
  T& Add();

  SceneObject* Parent() const { return _parent; }
  /// Returns the children, including those that will be destroyed at the end of the frame.
  const std::vector<SceneObject*>& Children() const { return _children; }
  /// Moves the object to another parent. Without a parent (null), it belongs directly to the active
  /// scene.
  void SetParent(SceneObject* parent, bool keepsWorldPose = true);
  /// Makes the object the last child of its parent. In the user interface, the last child covers
  /// all other children.
  void MakeLast();

  // --- searches. They also find objects that are switched off, but not objects that are being
  // destroyed.
  /// Finds a child by its path, such as "GameHud/Coins".
  Ref<SceneObject> Find(std::string_view path) const;
  template <class T>
  Ref<T> Get() const;
  template <class T>
  std::vector<Ref<T>> GetAll() const;
  /// Searches this object first, then its children with their own children.
  template <class T>
  Ref<T> GetInChildren() const;
  template <class T>
  std::vector<Ref<T>> GetAllInChildren() const;
  /// Searches this object, then its parents.
  template <class T>
  Ref<T> GetInParents() const;

  /// Destroys the object and its children at the end of the frame.
  void Destroy();
  bool IsDying() const { return _isDying; }

  Handle GetHandle() const { return _handle; }
  /// Returns the names of its parents and its own name, for example "GameHud/Coins".
  std::string Path() const;
  std::string OwnerName() const override { return Path(); }

 private:
  friend class World;
  friend class Component;
  SceneObject(World& world, std::string_view name);
  ~SceneObject() override;

  Component& Add(detail::ComponentType& type);
  std::vector<SceneObject*>& Siblings();
  detail::Found First(detail::CastTable& type) const;
  detail::Found FirstInChildren(detail::CastTable& type) const;
  detail::Found FirstInParents(detail::CastTable& type) const;
  std::vector<detail::Found> All(detail::CastTable& type) const;
  std::vector<detail::Found> AllInChildren(detail::CastTable& type) const;
  /// Calls `visit` for the components of this object and its children, until `visit` returns false.
  void VisitComponents(FunctionRef<bool(Component&)> visit) const;

  bool MayResume() const override { return !_isDying; }
  bool MayStartRoutine() const override { return IsActive(); }

  SceneObject* _parent = nullptr;
  Scene* _scene = nullptr;  // only set for root objects
  std::vector<SceneObject*> _children;
  std::vector<Component*> _components;
  Handle _handle;
  bool _isActive = true;
  bool _isActiveInScene = false;
  // True after its template has finished and its components have their services.
  bool _isAwake = false;
  bool _isDying = false;
  bool _isBuried = false;
};

namespace detail {
template <class T>
Component* MakeComponent() {
  return new T();
}
template <class T>
inline constinit ComponentType TypeOf{ShortTypeName<T>(), MakeComponent<T>,
                                      FindInjection<T, Component>()};
}  // namespace detail

template <class T>
T& SceneObject::Add() {
  return static_cast<T&>(Add(detail::TypeOf<T>));
}

template <class T>
Ref<T> SceneObject::Get() const {
  return Ref<T>(First(detail::CastTableOf<T>));
}
template <class T>
Ref<T> SceneObject::GetInChildren() const {
  return Ref<T>(FirstInChildren(detail::CastTableOf<T>));
}
template <class T>
Ref<T> SceneObject::GetInParents() const {
  return Ref<T>(FirstInParents(detail::CastTableOf<T>));
}

namespace detail {
template <class T>
std::vector<Ref<T>> RefsTo(const std::vector<Found>& found) {
  return std::vector<Ref<T>>(found.begin(), found.end());
}
}  // namespace detail

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
  return detail::RefsTo<T>(All(detail::CastTableOf<T>));
}
template <class T>
std::vector<Ref<T>> SceneObject::GetAllInChildren() const {
  return detail::RefsTo<T>(AllInChildren(detail::CastTableOf<T>));
}

template <class T>
Ref<T> Component::Get() const {
  return object.Get<T>();
}
template <class T>
Ref<T> Component::GetInChildren() const {
  return object.GetInChildren<T>();
}
template <class T>
Ref<T> Component::GetInParents() const {
  return object.GetInParents<T>();
}

}  // namespace engine
