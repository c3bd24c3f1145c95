// The scene and its frames. One frame is 1/60 s:
//
//   services tick -> physics steps of 0.02 s, each with its contacts -> OnUpdate -> waiting
//   routines -> animators -> OnLateUpdate -> pose solver -> drawing -> end-of-frame routines ->
//   destruction
//
// Starts run before each of these stages. An error in any callback is logged and ends only that
// call.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/async/scheduler.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/time.h"

namespace engine {

/// A room of the engine that takes part in the frame: physics, animation, drawing.
class FrameSystem {
 public:
  /// One step of 0.02 s, after the components' OnPhysicsStep: move, then tell of contacts.
  virtual void PhysicsStep() {}
  /// After the steps of this frame. `fraction` of the next step has already passed: things that
  /// physics moves are drawn that far between their last two places.
  virtual void AfterPhysics(float fraction) {}
  /// Before the steps of this frame, if there are any: whatever AfterPhysics moved goes back.
  virtual void BeforePhysics() {}
  virtual void Animate() {}
  virtual void SolvePoses() {}
  /// Everything stands where this frame shows it: who came into view, who left it? Also asked in
  /// frames that nobody draws, and without a screen.
  virtual void Look() {}
  /// Left out when the machine is slow, and always when headless.
  virtual void Draw() {}

 protected:
  ~FrameSystem() = default;
};

/// Root objects that come and go together.
class Scene {
 public:
  std::string name;
  const std::vector<SceneObject*>& Roots() const { return _roots; }

 private:
  friend class World;
  friend class SceneObject;
  explicit Scene(std::string name) : name(std::move(name)) {}
  std::vector<SceneObject*> _roots;
};

class World {
 public:
  /// The services outlive the world: it disposes them first when it ends, then clears the scene.
  explicit World(Container* services = nullptr);
  ~World();
  World(const World&) = delete;

  /// Builds the tree asleep, injects it, then calls "created" and "enabled", all before it returns.
  /// If `build` or a service fails, nothing is left behind. A pose is the world's.
  SceneObject& Create(std::string name, FunctionRef<void(SceneObject&)> build = {},
                      SceneObject* parent = nullptr, std::optional<Pose> pose = {});

  /// A slow or headless run leaves out drawing, never a frame.
  void Frame(bool isDrawn = true);
  /// As many frames as fit; for tests and tools.
  void Run(double seconds);

  void AddSystem(FrameSystem& system) { _systems.push_back(&system); }
  void RemoveSystem(FrameSystem& system) { std::erase(_systems, &system); }
  /// The one system of this class in this world; made when first asked for, it lives as long.
  template <class T>
  T& System();

  // --- scenes: new roots belong to the active one
  Scene& ActiveScene() { return *_active; }
  const std::vector<std::unique_ptr<Scene>>& Scenes() const { return _scenes; }
  /// A new, empty one.
  Scene& OpenScene(std::string name, bool becomesActive = true);
  /// Its objects go at the end of the frame.
  void CloseScene(Scene& scene);
  /// Closes all others.
  Scene& ReplaceScenes(std::string name);
  /// A root that no closing scene takes along.
  void KeepAcrossScenes(SceneObject& root) { MoveToScene(root, *_scenes.front()); }
  void MoveToScene(SceneObject& root, Scene& scene);

  // --- look-ups in all scenes; what is dying is skipped
  template <class T>
  Ref<T> Find() const;  // the oldest; only what is active
  template <class T>
  std::vector<Ref<T>> FindAll(bool alsoInactive = false) const;
  Ref<SceneObject> FindByName(std::string_view name) const;
  Ref<SceneObject> FindByTag(std::string_view tag) const;

  void TellPause(bool isPaused);
  void TellQuit();

  Container* Services() const { return _services; }
  size_t ComponentCount() const { return _components.size(); }
  /// Grows when an object gets another parent: whoever remembers what is above him looks again.
  int ParentChanges() const { return _parentChanges; }

 private:
  friend class SceneObject;
  friend class Component;

  using Callback = void (Component::*)();
  /// Who has a step of this kind. That a class never overrode it shows at the first call to one of
  /// its components; from then on none of them is asked.
  struct Steps {
    uint16_t wanted;  // a flag of Component
    Callback callback;
    const char* name;
    std::vector<Component*> components;  // in the order of birth
  };

  void Call(Component& component, Callback callback, const char* name) noexcept;
  void StepAll(Steps& steps);
  template <class Function>
  void CallSystems(Function function);

  SceneObject& Make(std::string name, SceneObject* parent);
  void Attach(SceneObject& object, SceneObject* parent);
  void Detach(SceneObject& object);
  void Inject(Component& component);
  void Wake(SceneObject& root);
  void Discard(SceneObject& root);
  void UpdateActive(SceneObject& object);
  void Activate(const std::vector<Component*>& components);
  void Enable(Component& component);
  void Disable(Component& component);
  void RunStarts();
  void MarkDying(SceneObject& object);
  void Bury(SceneObject& object, std::vector<SceneObject*>& objects,
            std::vector<Component*>& components);
  void EndFrame();
  bool DestroyPending();
  void Clear();

  /// All of one class or interface, in the order of birth. Filled when somebody asks for it.
  struct Kind {
    struct Member {
      Component* component;
      void* asKind;
    };
    void* (*cast)(Component&);
    std::vector<Member> members;
    size_t seen = 0;  // of _components
  };
  template <class T>
  const std::vector<Kind::Member>& AllOf() const;
  void List(Component& component);
  void CatchUp(Kind& kind) const;
  void ForgetBuried();
  static bool IsBuried(const Component* component);

  Container* _services;
  Scheduler _scheduler;
  std::vector<FrameSystem*> _systems;
  std::vector<std::pair<TypeKey, std::shared_ptr<void>>> _ownSystems;
  std::vector<std::unique_ptr<Scene>> _scenes;  // the first is never closed
  std::vector<Scene*> _closing;
  Scene* _active;
  std::vector<Component*> _components;  // in the order of birth
  mutable std::unordered_map<TypeKey, Kind> _kinds;
  Steps _physicsSteps, _updates, _lateUpdates;
  std::vector<Component*> _starting;
  std::vector<SceneObject*> _dyingObjects;
  std::vector<Component*> _dyingComponents;
  double _physicsTime = 0;  // not yet stepped
  int _parentChanges = 0;
};

template <class T>
T& World::System() {
  for (const auto& [key, system] : _ownSystems)
    if (key == KeyOf<T>()) return *static_cast<T*>(system.get());
  auto system = std::make_shared<T>();
  AddSystem(*system);
  _ownSystems.emplace_back(KeyOf<T>(), system);
  return *system;
}

template <class T>
const std::vector<World::Kind::Member>& World::AllOf() const {
  Kind& kind = _kinds[KeyOf<T>()];
  kind.cast = [](Component& component) -> void* { return Cast<T>(component); };
  CatchUp(kind);
  return kind.members;
}

template <class T>
Ref<T> World::Find() const {
  for (const auto& [component, found] : AllOf<T>())
    if (component->IsActive()) return {static_cast<T*>(found), component->GetHandle()};
  return nullptr;
}

template <class T>
std::vector<Ref<T>> World::FindAll(bool alsoInactive) const {
  const auto& members = AllOf<T>();
  std::vector<Ref<T>> all;
  all.reserve(members.size());
  for (const auto& [component, found] : members)
    if (alsoInactive ? !component->IsDying() : component->IsActive())
      all.emplace_back(static_cast<T*>(found), component->GetHandle());
  return all;
}

}  // namespace engine
