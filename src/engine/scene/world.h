// Holds all objects of the game and runs its frames. One frame is 1/60 s:
//
//   services tick -> physics steps of 0.02 s, each with its contacts -> OnUpdate -> waiting
//   routines -> animators -> OnLateUpdate -> pose solver -> drawing -> end-of-frame routines ->
//   destruction
//
// OnStart runs before each of these stages for components that are new. An error in a callback is
// logged and ends only that callback.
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

/// A part of the engine that takes part in each frame, such as physics, animation or drawing.
class FrameSystem {
 public:
  /// Computes one step of 0.02 s: moves the bodies, then reports contacts. Runs after OnPhysicsStep
  /// of the components.
  virtual void PhysicsStep() {}
  /// Runs after the physics steps of this frame. `fraction` is how much of the next step has
  /// already passed, 0 to 1. Objects moved by physics are drawn that far between their last two
  /// positions.
  virtual void AfterPhysics(float fraction) {}
  /// Runs before the physics steps, if the frame has any. Puts back what AfterPhysics moved.
  virtual void BeforePhysics() {}
  virtual void Animate() {}
  virtual void SolvePoses() {}
  /// Checks which objects came into view or left it. Runs when all positions of the frame are
  /// final, also in frames that are not drawn.
  virtual void Look() {}
  /// Draws the frame. Skipped when the machine is slow, and always without a screen.
  virtual void Draw() {}

 protected:
  ~FrameSystem() = default;
};

/// Root objects that are created and destroyed together.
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
  /// `services` must outlive the world. The world disposes them when it ends, then destroys its
  /// objects.
  explicit World(Container* services = nullptr);
  ~World();
  World(const World&) = delete;

  /// Creates an object, runs `build`, passes in the services and calls OnCreated and OnEnabled, all
  /// before it returns. If anything fails, nothing is left behind. `pose` is in world coordinates.
  SceneObject& Create(std::string name, FunctionRef<void(SceneObject&)> build = {},
                      SceneObject* parent = nullptr, std::optional<Pose> pose = {});

  /// Runs one frame. `isDrawn` is false when a slow machine skips drawing, or without a screen.
  void Frame(bool isDrawn = true);
  /// Runs frames for this many seconds. For tests and tools.
  void Run(double seconds);

  void AddSystem(FrameSystem& system) { _systems.push_back(&system); }
  void RemoveSystem(FrameSystem& system) { std::erase(_systems, &system); }
  /// Returns the world's system of this class. Creates it when first asked for.
  template <class T>
  T& System();

  // --- scenes. New root objects belong to the active one.
  Scene& ActiveScene() { return *_active; }
  const std::vector<std::unique_ptr<Scene>>& Scenes() const { return _scenes; }
  /// Opens a new, empty scene.
  Scene& OpenScene(std::string name, bool becomesActive = true);
  /// Destroys the scene's objects at the end of the frame.
  void CloseScene(Scene& scene);
  /// Opens a new scene and closes all others.
  Scene& ReplaceScenes(std::string name);
  /// Keeps a root object when scenes are closed.
  void KeepAcrossScenes(SceneObject& root) { MoveToScene(root, *_scenes.front()); }
  void MoveToScene(SceneObject& root, Scene& scene);

  // --- searches in all scenes. Objects being destroyed are skipped.
  template <class T>
  Ref<T> Find() const;  // the oldest one that is active
  template <class T>
  std::vector<Ref<T>> FindAll(bool alsoInactive = false) const;
  Ref<SceneObject> FindByName(std::string_view name) const;

  void TellPause(bool isPaused);
  void TellQuit();

  Container* Services() const { return _services; }
  size_t ComponentCount() const { return _components.size(); }
  /// Grows when an object gets another parent. Code that remembers an object's parents can see that
  /// it must look again.
  int ParentChanges() const { return _parentChanges; }

 private:
  friend class SceneObject;
  friend class Component;

  using Callback = void (Component::*)();
  /// Components that take part in one kind of step. The first call shows whether a class overrides
  /// the step. If not, its components are removed from the list.
  struct Steps {
    uint16_t wanted;  // its flag in Component
    Callback callback;
    const char* name;
    std::vector<Component*> components;  // oldest first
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

  /// All components of one class or interface, oldest first. Filled when first asked for.
  struct Kind {
    struct Member {
      Component* component;
      void* asKind;
    };
    void* (*cast)(Component&);
    std::vector<Member> members;
    size_t seen = 0;  // number of _components already checked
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
  std::vector<std::unique_ptr<Scene>> _scenes;  // the first one is never closed
  std::vector<Scene*> _closing;
  Scene* _active;
  std::vector<Component*> _components;  // oldest first
  mutable std::unordered_map<TypeKey, Kind> _kinds;
  Steps _physicsSteps, _updates, _lateUpdates;
  std::vector<Component*> _starting;
  std::vector<SceneObject*> _dyingObjects;
  std::vector<Component*> _dyingComponents;
  double _physicsTime = 0;  // s, game time not yet simulated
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
