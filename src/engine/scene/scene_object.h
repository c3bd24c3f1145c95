// A thing in the scene: a name, a place, components, and what hangs below it.
//
// A template draws it:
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
  std::string tag;
  int layer = 0;
  World& world;
  Transform transform;

  /// Its own switch; inside this call "created", "enabled" or "disabled" run in the whole tree
  /// below.
  void SetActive(bool isActive);
  bool IsActiveItself() const { return _isActive; }
  /// Switched on, with all above it.
  bool IsActive() const { return _isActiveInScene && !_isDying; }

  /// A new object below this one.
  SceneObject& Child(std::string childName, FunctionRef<void(SceneObject&)> build = {});
  template <class T>
  T& Add();

  SceneObject* Parent() const { return _parent; }
  /// In order. Those asked to be destroyed stay here until the end of the frame.
  const std::vector<SceneObject*>& Children() const { return _children; }
  /// Null makes it a root of the active scene.
  void SetParent(SceneObject* parent, bool keepsWorldPose = true);
  /// Of its siblings: in the interface, the last lies above the others.
  void MakeLast();

  // Look-ups skip whatever was asked to be destroyed, and find what is switched off too.
  /// By path: "GameHud/Coins".
  Ref<SceneObject> Find(std::string_view path) const;
  template <class T>
  Ref<T> Get() const;
  template <class T>
  std::vector<Ref<T>> GetAll() const;
  /// Here or below; here first, then depth first.
  template <class T>
  Ref<T> GetInChildren() const;
  template <class T>
  std::vector<Ref<T>> GetAllInChildren() const;
  /// Here or above.
  template <class T>
  Ref<T> GetInParents() const;

  /// Takes effect at the end of the frame.
  void Destroy();
  bool IsDying() const { return _isDying; }

  Handle GetHandle() const { return _handle; }
  /// "GameHud/Coins"
  std::string Path() const;
  std::string OwnerName() const override { return Path(); }

 private:
  friend class World;
  friend class Component;
  SceneObject(World& world, std::string name);
  ~SceneObject() override;

  template <class T>
  static const detail::ComponentType& TypeOf();
  std::vector<SceneObject*>& Siblings();
  /// The next component belongs here; answers for its constructor.
  struct Birth {
    SceneObject* object;
    const detail::ComponentType* type;
    Birth* outer;
    Birth(SceneObject& object, const detail::ComponentType& type);
    ~Birth();
    static Birth& Current();
  };
  void Born(Component& component);
  /// Here and below, until `visit` answers false.
  void VisitComponents(FunctionRef<bool(Component&)> visit) const;

  bool MayResume() const override { return !_isDying; }
  bool MayStartRoutine() const override { return IsActive(); }

  SceneObject* _parent = nullptr;
  Scene* _scene = nullptr;  // of roots
  std::vector<SceneObject*> _children;
  std::vector<Component*> _components;
  Handle _handle;
  bool _isActive = true;
  bool _isActiveInScene = false;
  bool _isAwake = false;  // its template is complete and injected
  bool _isDying = false;
  bool _isBuried = false;
};

template <class T>
const detail::ComponentType& SceneObject::TypeOf() {
  static const detail::ComponentType type(
      ShortTypeName<T>(),
      [](Container& services, Component& c) { detail::InjectInto(services, static_cast<T&>(c)); });
  return type;
}

template <class T>
T& SceneObject::Add() {
  T* component;
  {
    Birth birth(*this, TypeOf<T>());
    component = new T();
  }
  Born(*component);
  return *component;
}

template <class T>
Ref<T> SceneObject::Get() const {
  for (Component* component : _components)
    if (!component->IsDying())
      if (T* found = Cast<T>(*component)) return {found, component->GetHandle()};
  return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
  std::vector<Ref<T>> all;
  for (Component* component : _components)
    if (!component->IsDying())
      if (T* found = Cast<T>(*component)) all.emplace_back(found, component->GetHandle());
  return all;
}

template <class T>
Ref<T> SceneObject::GetInChildren() const {
  Ref<T> result;
  VisitComponents([&](Component& component) {
    T* found = Cast<T>(component);
    if (found) result = {found, component.GetHandle()};
    return found == nullptr;
  });
  return result;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllInChildren() const {
  std::vector<Ref<T>> all;
  VisitComponents([&](Component& component) {
    if (T* found = Cast<T>(component)) all.emplace_back(found, component.GetHandle());
    return true;
  });
  return all;
}

template <class T>
Ref<T> SceneObject::GetInParents() const {
  for (const SceneObject* object = this; object; object = object->Parent())
    if (Ref<T> found = object->Get<T>()) return found;
  return nullptr;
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
