// Holds all objects of the game and runs its frames. This happens in a frame, in this order:
//
//   services tick -> physics steps of 0.02 s, each with its contacts -> OnUpdate -> waiting
//   routines -> animators -> OnLateUpdate -> pose solver -> drawing -> end-of-frame routines ->
//   destruction
//
// OnStart runs before each of these stages for components that are new. An error in a callback is
// logged and ends only that callback.
//
// In a pause, game time stands still: there are no physics steps and no OnUpdate, so a ride goes on
// afterwards as if there had been no pause.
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

/// A part of the engine that runs in each frame, such as physics, animation or drawing.
class FrameSystem {
 public:
  virtual ~FrameSystem() = default;
  /// Simulates one step of 0.02 s: moves the bodies, then reports contacts. Runs after
  /// OnPhysicsStep of all components.
  virtual void PhysicsStep() {}
  /// Runs after the physics steps of a frame. `fraction` is how much of the next step has already
  /// passed, 0 to 1. Physics uses it to draw objects between their last two positions.
  virtual void AfterPhysics(float fraction) {}
  /// Runs before the physics steps, but only if the frame has any. Restores the positions that
  /// AfterPhysics has changed.
  virtual void BeforePhysics() {}
  virtual void Animate() {}
  virtual void SolvePoses() {}
  /// Checks which objects have come into view or left it. Runs after all positions of the frame are
  /// final, even if the frame is not drawn.
  virtual void Look() {}
  /// Draws the frame. Skipped when the machine is slow, and always without a screen.
  virtual void Draw() {}
};

/// A group of root objects that are destroyed together.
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
  /// Creates an empty world. `services` must outlive it. When the world ends, it disposes the
  /// services first and then destroys its objects.
  explicit World(Container* services = nullptr);
  ~World();
  World(const World&) = delete;

  /// Creates an object and runs `build`. Then passes in the services and calls OnCreated and
  /// OnEnabled, before this function returns. If an error occurs, the object is removed. `pose` is
  /// in world coordinates.
  SceneObject& Create(std::string_view name, FunctionRef<void(SceneObject&)> build = {},
                      SceneObject* parent = nullptr, std::optional<Pose> pose = {});

  /// Runs one frame. `isDrawn` is false if a slow machine skips drawing, or if there is no screen.
  void Frame(bool isDrawn = true);
  /// Draws the last frame again.
  void Draw();
  /// Runs frames for this many seconds. For tests and tools.
  void Run(double seconds);

  void AddSystem(FrameSystem& system) { _systems.push_back(&system); }
  void RemoveSystem(FrameSystem& system) { std::erase(_systems, &system); }
  /// Returns the world's system of this class. Creates the system if it does not exist.
  template <class T>
  T& System();

  // --- scenes. New root objects belong to the active scene.
  Scene& ActiveScene() { return *_active; }
  const std::vector<std::unique_ptr<Scene>>& Scenes() const { return _scenes; }
  /// Opens a new, empty scene.
  Scene& OpenScene(std::string name, bool becomesActive = true);
  /// Destroys the scene's objects at the end of the frame.
  void CloseScene(Scene& scene);
  /// Opens a new scene and closes all others.
  Scene& ReplaceScenes(std::string name);
  /// Keeps a root object when its scene is closed.
  void KeepAcrossScenes(SceneObject& root) { MoveToScene(root, *_scenes.front()); }
  void MoveToScene(SceneObject& root, Scene& scene);

  // --- searches in all scenes. Objects being destroyed are skipped.
  /// Returns the oldest active component of type T, or none.
  template <class T>
  Ref<T> Find() const;
  template <class T>
  std::vector<Ref<T>> FindAll(bool alsoInactive = false) const;
  Ref<SceneObject> FindByName(std::string_view name) const;

  void TellPause(bool isPaused);
  void TellQuit();

  Container* Services() const { return _services; }
  size_t ComponentCount() const { return _components.size(); }
  /// Returns a number that grows when an object gets another parent. Code that stores the parents
  /// of an object can compare this number to notice a change.
  int ParentChanges() const { return _parentChanges; }

 private:
  friend class SceneObject;
  friend class Component;

  using Callback = void (Component::*)();
  /// The components that take part in one kind of step, such as OnUpdate. At first, this is every
  /// component. After the first call, components whose class does not override the step are
  /// removed.
  struct Steps {
    uint16_t wanted;  // flag of the step, see Component::Flag
    Callback callback;
    const char* name;
    std::vector<Component*> components;  // oldest first
  };

  FrameSystem& System(TypeKey key, std::unique_ptr<FrameSystem> (*make)());
  void Call(Component& component, Callback callback, const char* name) noexcept;
  void StepAll(Steps& steps);
  template <class Function>
  void CallSystems(Function function);

  SceneObject& Make(std::string_view name, SceneObject* parent);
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

  /// All components of one class or interface, oldest first. The list is filled at the first
  /// search.
  struct Kind {
    struct Member {
      Component* component;
      void* asKind;
    };
    std::vector<Member> members;
    size_t seen = 0;  // how many of the world's _components were already searched for members
  };
  const std::vector<Kind::Member>& AllOf(detail::CastTable& type) const;
  /// Returns the oldest active component of this class or interface.
  detail::Found First(detail::CastTable& type) const;
  std::vector<detail::Found> All(detail::CastTable& type, bool alsoInactive) const;
  void Register(Component& component);
  void CatchUp(detail::CastTable& type, Kind& kind) const;
  void ForgetBuried();
  static bool IsBuried(const Component* component);

  Container* _services;
  Scheduler _scheduler;
  std::vector<FrameSystem*> _systems;
  std::vector<std::pair<TypeKey, std::unique_ptr<FrameSystem>>> _ownSystems;
  std::vector<std::unique_ptr<Scene>> _scenes;  // the first one is never closed
  std::vector<Scene*> _closing;
  Scene* _active;
  std::vector<Component*> _components;  // oldest first
  mutable std::unordered_map<detail::CastTable*, Kind> _kinds;
  Steps _physicsSteps, _updates, _lateUpdates;
  std::vector<Component*> _starting;
  std::vector<SceneObject*> _dyingObjects;
  std::vector<Component*> _dyingComponents;
  double _physicsTime = 0;  // s, game time not yet simulated
  int _parentChanges = 0;
};

template <class T>
T& World::System() {
  const auto make = [] { return std::unique_ptr<FrameSystem>(new T()); };
  return static_cast<T&>(System(KeyOf<T>(), make));
}

template <class T>
Ref<T> World::Find() const {
  return Ref<T>(First(detail::CastTableOf<T>));
}

template <class T>
std::vector<Ref<T>> World::FindAll(bool alsoInactive) const {
  return detail::RefsTo<T>(All(detail::CastTableOf<T>, alsoInactive));
}

}  // namespace engine
