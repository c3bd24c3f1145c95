/*
 * Creates, wakes, steps and deletes objects. Create builds a tree without callbacks; then Wake
 * injects the services and UpdateActive runs the first callbacks. Frame steps the components and
 * the systems. Apart from failed builds, objects are deleted only in EndFrame, so the raw pointers
 * in the lists stay valid while callbacks run. Component flags carry the state from one stage to
 * the next, and the stepping loops check them right before a callback, because an earlier callback
 * may have switched the component off.
 */
#include "engine/scene/world.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/log.h"

namespace engine {

World::World(Container* services)
    : _services(services),
      _physicsSteps{Component::WantsPhysicsStep, &Component::OnPhysicsStep, "OnPhysicsStep"},
      _updates{Component::WantsUpdate, &Component::OnUpdate, "OnUpdate"},
      _lateUpdates{Component::WantsLateUpdate, &Component::OnLateUpdate, "OnLateUpdate"} {
  // The order matters: the front scene is the one that CloseScene refuses to close. New root
  // objects go to the second scene.
  _scenes.emplace_back(new Scene("Permanent"));
  _scenes.emplace_back(new Scene("Scene"));
  _active = _scenes.back().get();
  // The clock is static and outlives a world, so each new world must reset it.
  Time::SetFrameRate(60);
  Time::_delta = 0;
  Time::_now = Time::_realNow = 0;
  Time::_frame = 0;
  Time::_scale = 1;
}

World::~World() {
  // Runs before the members are destroyed, so callbacks in Clear can still use the world's lists
  // and its own systems.
  if (_services) _services->Dispose();
  Clear();
}

void World::Clear() {
  // Objects may create new ones while they are destroyed. So this destroys all objects again and
  // again until none are left, but at most this many times.
  constexpr int MostGenerations = 100;
  const auto hasRoots = [](const auto& scene) { return !scene->_roots.empty(); };
  for (int i = 0; i < MostGenerations && std::ranges::any_of(_scenes, hasRoots); ++i) {
    // Loops over a copy of the roots, so a change to the scene's own list cannot disturb the loop.
    for (const auto& scene : _scenes)
      for (SceneObject* root : std::vector(scene->_roots)) root->Destroy();
    EndFrame();
  }
  _scheduler.EndOwnerless();
  EndFrame();
}

// --- creating objects

SceneObject& World::Create(std::string_view name, FunctionRef<void(SceneObject&)> build,
                           SceneObject* parent, std::optional<Pose> pose) {
  // The object is attached to its parent before it is built, so a template can already follow the
  // chain of parents.
  SceneObject& object = Make(name, parent);
  try {
    if (build) build(object);
    if (pose) object.transform.SetPose(*pose);
    // Gives the object its services. But if its parent is still being built, parent and object get
    // their services together later.
    if (!parent || parent->_isAwake) Wake(object);
  } catch (...) {
    Discard(object);
    throw;
  }
  // A child that joins a dying parent must die too. The caller still gets a valid reference,
  // because the deletion waits for the end of the frame.
  if (parent && parent->_isDying) object.Destroy();
  return object;
}

SceneObject& World::Make(std::string_view name, SceneObject* parent) {
  auto* object = new SceneObject(*this, name);
  Attach(*object, parent);
  return *object;
}

void World::Attach(SceneObject& object, SceneObject* parent) {
  object._parent = parent;
  // Only root objects store a scene; for a child this is null. Detach relies on this when it
  // chooses the list to erase from.
  object._scene = parent ? nullptr : _active;
  (parent ? parent->_children : _active->_roots).push_back(&object);
}

void World::Detach(SceneObject& object) {
  std::erase(object._parent ? object._parent->_children : object._scene->_roots, &object);
}

void World::Inject(Component& component) {
  if (component._flags & Component::Injected) return;
  // Set before the injection, so a component that is reached again in the meantime is not injected
  // twice.
  component._flags |= Component::Injected;
  if (!component._type.inject) return;
  // Stands in for a missing container. Asking it for a service gives a clear error.
  static Container none;
  component._type.inject(_services ? *_services : none, &component);
}

namespace {
void Collect(SceneObject& object, std::vector<SceneObject*>& tree) {
  tree.push_back(&object);
  for (SceneObject* child : object.Children()) Collect(*child, tree);
}
}  // namespace

// Works in three passes over the tree: inject everything, mark everything as awake, then run
// callbacks. So OnCreated of one component can use any other component of the tree with its
// services in place. If an injection throws, no OnCreated has run yet, and Create can discard the
// tree silently.
void World::Wake(SceneObject& root) {
  std::vector<SceneObject*> tree;
  Collect(root, tree);
  for (SceneObject* object : tree)
    for (size_t i = 0; i < object->_components.size(); ++i) Inject(*object->_components[i]);
  for (SceneObject* object : tree) object->_isAwake = true;
  UpdateActive(root);
}

/// Deletes an object whose template failed. No callbacks of the object run, because no other code
/// knows the object yet.
void World::Discard(SceneObject& root) {
  std::vector<SceneObject*> tree;
  Collect(root, tree);
  Detach(root);
  for (SceneObject* object : tree) {
    object->_isBuried = true;
    for (Component* component : object->_components) component->_flags |= Component::Buried;
  }
  // Must run before the deletes below, because it reads the flags of the buried components.
  ForgetBuried();
  // Removes objects that the template has already destroyed. Otherwise the end of the frame would
  // delete them again.
  std::erase_if(_dyingComponents, IsBuried);
  std::erase_if(_dyingObjects, [](const SceneObject* object) { return object->_isBuried; });
  for (SceneObject* object : tree) {
    for (Component* component : object->_components) delete component;
    delete object;
  }
}

// --- switching on and off

void World::UpdateActive(SceneObject& root) {
  std::vector<SceneObject*> tree;
  Collect(root, tree);
  std::vector<Component*> on, off;
  std::vector<SceneObject*> switchedOff;
  for (SceneObject* object : tree) {
    // Objects that are still being built stay inactive. Wake calls this method again for them.
    if (!object->_isAwake) continue;
    const SceneObject* parent = object->_parent;
    // Collect lists a parent before its children, so the parent's value is already the new one. If
    // the parent has just gone off, a child with _isActive = true still becomes inactive.
    const bool isActive = object->_isActive && (!parent || parent->_isActiveInScene);
    if (isActive == object->_isActiveInScene) continue;
    object->_isActiveInScene = isActive;
    auto& changed = isActive ? on : off;
    changed.insert(changed.end(), object->_components.begin(), object->_components.end());
    if (!isActive) switchedOff.push_back(object);
  }
  for (Component* component : off) Disable(*component);
  for (Component* component : off) component->EndCoroutines(CoroutineOwner::Which::Routines);
  for (SceneObject* object : switchedOff) object->EndCoroutines(CoroutineOwner::Which::Routines);
  Activate(on);
}

void World::Activate(const std::vector<Component*>& components) {
  for (Component* component : components) {
    if (component->_flags & Component::Created || component->IsDying()) continue;
    // Skips components that were switched off by another component in this loop.
    if (!component->object._isActiveInScene) continue;
    component->_flags |= Component::Created;
    Call(*component, &Component::OnCreated, "OnCreated");
  }
  // A second loop, so that every OnCreated of the group has run before the first OnEnabled.
  for (Component* component : components) Enable(*component);
}

void World::Enable(Component& component) {
  constexpr uint16_t Needed = Component::Enabled | Component::Living | Component::Created;
  // One comparison checks four flags: Enabled, Living and Created must be set, and Active must not
  // be. An active component therefore gets no second OnEnabled.
  if ((component._flags & (Needed | Component::Active)) != Needed) return;
  if (!component.object._isActiveInScene) return;
  // Set before the callback, so OnEnabled may switch its own component off again: Disable then
  // finds the flag and calls OnDisabled.
  component._flags |= Component::Active;
  Call(component, &Component::OnEnabled, "OnEnabled");
  // A component can be listed twice if it goes off and on before its start. RunStarts skips the
  // second entry, because Started is set by then.
  if (!(component._flags & Component::Started)) _starting.push_back(&component);
}

void World::Disable(Component& component) {
  if (!(component._flags & Component::Active)) return;
  component._flags &= ~Component::Active;
  Call(component, &Component::OnDisabled, "OnDisabled");
}

// --- running a frame

void World::Call(Component& component, Callback callback, const char* name) noexcept {
  try {
    (component.*callback)();
  } catch (const Gone&) {
  } catch (const std::exception& error) {
    log::Error("{}::{} on '{}': {}", component._type.name, name, component.object.Path(),
               error.what());
  } catch (...) {
    log::Error("{}::{} on '{}': an unknown error", component._type.name, name,
               component.object.Path());
  }
}

void World::RunStarts() {
  // The size is read again in each round, so components that are enabled by an OnStart start in
  // this same pass.
  for (size_t i = 0; i < _starting.size(); ++i) {
    Component& component = *_starting[i];
    constexpr uint16_t Needed = Component::Active | Component::Living;
    // A component that is off now loses its entry here but keeps Started unset, so the next Enable
    // lists it again.
    if ((component._flags & (Needed | Component::Started)) != Needed) continue;
    component._flags |= Component::Started;
    Call(component, &Component::OnStart, "OnStart");
  }
  _starting.clear();
}

void World::StepAll(Steps& steps) {
  RunStarts();
  constexpr uint16_t Needed = Component::Active | Component::Living | Component::Started;
  const uint16_t wanted = Needed | steps.wanted;
  bool hasEnded = false;
  // Not a range loop, because a callback may add components.
  for (size_t i = 0; i < steps.components.size(); ++i) {
    Component& component = *steps.components[i];
    // Components added by a callback are reached by this loop but not called: they lack Started
    // until the next RunStarts.
    if ((component._flags & wanted) != wanted) continue;
    Call(component, steps.callback, steps.name);
    // If the step's flag is gone after the call, the class does not override the callback. This is
    // stored in the type, so all components of the class leave the list below, and Register no
    // longer adds new ones.
    if (component._flags & steps.wanted) continue;
    component._type.missingSteps |= steps.wanted;
    hasEnded = true;
  }
  // Erases only after the loop, because erasing inside it would shift components past the index.
  if (hasEnded)
    std::erase_if(steps.components, [&](const Component* component) {
      return component->_type.missingSteps & steps.wanted;
    });
}

FrameSystem& World::System(TypeKey key, std::unique_ptr<FrameSystem> (*make)()) {
  for (const auto& [ownKey, system] : _ownSystems)
    if (ownKey == key) return *system;
  auto system = make();
  // The pointer stays valid when ownership moves below, because only the unique_ptr moves, not the
  // system.
  AddSystem(*system);
  return *_ownSystems.emplace_back(key, std::move(system)).second;
}

template <class Function>
void World::CallSystems(Function function) {
  for (size_t i = 0; i < _systems.size(); ++i) {
    // The try is inside the loop, so one failing system does not keep the others from running.
    try {
      function(*_systems[i]);
    } catch (const std::exception& error) {
      log::Error("a system of the engine failed: {}", error.what());
    }
  }
}

void World::Frame(bool isDrawn) {
  const double length = 1 / Time::FrameRate();
  const double gameTime = length * Time::_scale;  // a service may change the scale below
  Time::_delta = static_cast<float>(gameTime);
  Time::_now += gameTime;
  Time::_realNow += length;
  ++Time::_frame;

  if (_services) _services->Tick();

  constexpr double Step = 0.02, Slack = 1e-9;
  // Collects game time until it fills a step. At 60 frames a second, frame 1 holds 0.0167 s and
  // runs no step; frame 2 holds 0.0333 s, runs one and keeps 0.0133 s. Frame 6 comes to 0.02 s
  // again, which rounding can leave slightly too small. Slack lets that step run anyway.
  _physicsTime += gameTime;
  const float frameDelta = Time::_delta;
  if (_physicsTime >= Step - Slack) {
    CallSystems([](FrameSystem& system) { system.BeforePhysics(); });
    // During the steps, Delta() must return the step length. The frame's own value comes back
    // after the loop.
    Time::_delta = Time::PhysicsStep;
    while (_physicsTime >= Step - Slack) {
      _physicsTime -= Step;
      StepAll(_physicsSteps);
      CallSystems([](FrameSystem& system) { system.PhysicsStep(); });
      _scheduler.RunPhysicsStep();
    }
    Time::_delta = frameDelta;
  }
  // A remainder of 0.0133 s gives 0.67. Slack can leave a remainder just below 0, which the clamp
  // turns into 0.
  const float fraction = Clamp01(static_cast<float>(_physicsTime / Step));
  CallSystems([&](FrameSystem& system) { system.AfterPhysics(fraction); });

  // In a pause only OnUpdate is left out. Starts, routines, animators and OnLateUpdate still run.
  if (frameDelta > 0) StepAll(_updates);
  RunStarts();
  _scheduler.RunFrame();
  RunStarts();
  CallSystems([](FrameSystem& system) { system.Animate(); });
  StepAll(_lateUpdates);
  RunStarts();
  CallSystems([](FrameSystem& system) { system.SolvePoses(); });
  CallSystems([](FrameSystem& system) { system.Look(); });
  if (isDrawn) Draw();
  _scheduler.RunEndOfFrame();
  EndFrame();
}

void World::Draw() {
  CallSystems([](FrameSystem& system) { system.Draw(); });
}

void World::Run(double seconds) {
  // The number of frames is fixed before the first one, so a change of the frame rate on the way
  // does not alter it. At 60 frames a second, 0.51 s gives 30.6, so 31 frames.
  for (int64_t frames = std::llround(seconds * Time::FrameRate()); frames > 0; --frames) Frame();
}

// --- destroying objects

void World::MarkDying(SceneObject& object) {
  object._isDying = true;
  // Without Living, a component gets no more steps and cannot be enabled. Active stays set, so
  // Disable can still call OnDisabled later.
  for (Component* component : object._components) component->_flags &= ~Component::Living;
  for (SceneObject* child : object._children) MarkDying(*child);
}

void World::Bury(SceneObject& object, std::vector<SceneObject*>& objects,
                 std::vector<Component*>& components) {
  for (Component* component : object._components) {
    // A child may be destroyed on its own and again with its parent. The Buried marks make sure
    // that each pointer is listed, and so deleted, only once.
    if (component->_flags & Component::Buried) continue;
    component->_flags |= Component::Buried;
    components.push_back(component);
  }
  if (!object._isBuried) objects.push_back(&object);
  object._isBuried = true;
  for (SceneObject* child : object._children) Bury(*child, objects, components);
}

void World::Register(Component& component) {
  _components.push_back(&component);
  for (Steps* steps : {&_physicsSteps, &_updates, &_lateUpdates})
    if (!(component._type.missingSteps & steps->wanted)) steps->components.push_back(&component);
}

const std::vector<World::Kind::Member>& World::AllOf(detail::CastTable& type) const {
  Kind& kind = _kinds[&type];
  CatchUp(type, kind);
  return kind.members;
}

detail::Found World::First(detail::CastTable& type) const {
  for (const auto& [component, found] : AllOf(type))
    if (component->IsActive()) return {found, component->GetHandle()};
  return {};
}

std::vector<detail::Found> World::All(detail::CastTable& type, bool alsoInactive) const {
  const auto& members = AllOf(type);
  std::vector<detail::Found> all;
  all.reserve(members.size());
  for (const auto& [component, found] : members)
    if (alsoInactive ? !component->IsDying() : component->IsActive())
      all.push_back({found, component->GetHandle()});
  return all;
}

void World::CatchUp(detail::CastTable& type, Kind& kind) const {
  // Casts only components that were added since the last search. With seen = 40 and 45 components,
  // that is 5 casts. Going upwards keeps the members oldest first.
  for (; kind.seen < _components.size(); ++kind.seen)
    if (void* asKind = type.Cast(*_components[kind.seen]))
      kind.members.push_back({_components[kind.seen], asKind});
}

bool World::IsBuried(const Component* component) {
  return component->_flags & Component::Buried;
}

void World::ForgetBuried() {
  for (auto& [type, kind] : _kinds) {
    // Must come before anything is erased, because seen is a position in _components. With 10
    // components, seen = 8 and two old ones erased, the new size 8 would otherwise hide the last
    // two from every later search.
    CatchUp(*type, kind);
    std::erase_if(kind.members,
                  [](const Kind::Member& member) { return IsBuried(member.component); });
  }
  for (auto* list : {&_components, &_starting, &_physicsSteps.components, &_updates.components,
                     &_lateUpdates.components})
    std::erase_if(*list, IsBuried);
  for (auto& [type, kind] : _kinds) kind.seen = _components.size();
}

bool World::DestroyPending() {
  std::vector<SceneObject*> objects;
  std::vector<Component*> components;
  // Repeats until nothing is left, because each callback may destroy more objects.
  while (!_dyingObjects.empty() || !_dyingComponents.empty()) {
    // Marks where this round begins, so callbacks run only for what the round has added and not
    // again for earlier rounds.
    const size_t firstObject = objects.size(), first = components.size();
    for (SceneObject* object : std::exchange(_dyingObjects, {})) Bury(*object, objects, components);
    for (Component* component : std::exchange(_dyingComponents, {})) {
      if (component->_flags & Component::Buried) continue;
      component->_flags |= Component::Buried;
      components.push_back(component);
    }
    const size_t last = components.size();
    // Each stage finishes for the whole round before the next begins: every OnDisabled comes
    // before the first OnDestroyed.
    for (size_t i = first; i < last; ++i) Disable(*components[i]);
    for (size_t i = first; i < last; ++i)
      if (components[i]->_flags & Component::Created)
        Call(*components[i], &Component::OnDestroyed, "OnDestroyed");
    for (size_t i = first; i < last; ++i) components[i]->EndCoroutines(CoroutineOwner::Which::All);
    for (size_t i = firstObject; i < objects.size(); ++i)
      objects[i]->EndCoroutines(CoroutineOwner::Which::All);
  }
  if (objects.empty() && components.empty()) return false;

  // Ends coroutines once more, because a callback may have started one on an object that is being
  // deleted.
  for (Component* component : components) component->EndCoroutines(CoroutineOwner::Which::All);
  for (Component* component : components) handles::Release(component->_handle);
  for (SceneObject* object : objects) handles::Release(object->_handle);

  ForgetBuried();
  // The lists that contain the deleted objects, so that each list is cleaned only once.
  std::vector<std::vector<SceneObject*>*> lists;
  for (SceneObject* object : objects)
    if (!object->_parent || !object->_parent->_isBuried)
      lists.push_back(object->_parent ? &object->_parent->_children : &object->_scene->_roots);
  std::sort(lists.begin(), lists.end());
  lists.erase(std::unique(lists.begin(), lists.end()), lists.end());
  for (auto* list : lists)
    std::erase_if(*list, [](const SceneObject* object) { return object->_isBuried; });
  std::vector<SceneObject*> bereaved;  // objects that still exist but lose a component
  for (Component* component : components)
    if (!component->object._isBuried) bereaved.push_back(&component->object);
  // Must come before the deletes, because IsBuried reads the components. An object listed twice
  // does no harm: the second pass finds nothing to erase.
  for (SceneObject* object : bereaved) std::erase_if(object->_components, IsBuried);

  // Components go first, because each one refers to its object.
  for (Component* component : components) delete component;
  for (SceneObject* object : objects) delete object;
  return true;
}

void World::EndFrame() {
  // RunGone is called only when nothing is left to destroy. If it returns true, destruction is
  // tried again, since code that ran there may have destroyed more.
  while (DestroyPending() || _scheduler.RunGone()) {
  }
  // Scenes may go only now, because DestroyPending still takes deleted roots out of their scene's
  // list.
  std::erase_if(_scenes, [&](const auto& scene) {
    return std::find(_closing.begin(), _closing.end(), scene.get()) != _closing.end();
  });
  _closing.clear();
  _scheduler.LogErrors();
}

// --- scenes

Scene& World::OpenScene(std::string name, bool becomesActive) {
  Scene& scene = *_scenes.emplace_back(new Scene(std::move(name)));
  if (becomesActive) _active = &scene;
  return scene;
}

void World::CloseScene(Scene& scene) {
  if (&scene == _scenes.front().get()) return;
  if (std::find(_closing.begin(), _closing.end(), &scene) != _closing.end()) return;
  for (SceneObject* root : std::vector(scene._roots)) root->Destroy();
  _closing.push_back(&scene);
  if (_active != &scene) return;
  _active = _scenes.front().get();
  // The last match wins, so the newest scene that is not closing becomes active. If A, B and C
  // follow the permanent scene and B and C are closing, A is chosen. If none is open, the
  // permanent scene stays active.
  for (const auto& other : _scenes)
    if (std::find(_closing.begin(), _closing.end(), other.get()) == _closing.end())
      _active = other.get();
}

Scene& World::ReplaceScenes(std::string name) {
  std::vector<Scene*> old;
  for (const auto& scene : _scenes) old.push_back(scene.get());
  // Opened after the old scenes are listed, so it is not closed with them, and before they are
  // closed, so it is already active and CloseScene need not choose another.
  Scene& scene = OpenScene(std::move(name));
  for (Scene* other : old) CloseScene(*other);
  return scene;
}

void World::MoveToScene(SceneObject& root, Scene& scene) {
  // A child has no scene of its own, so it must become a root before it can move from one root
  // list to another.
  if (root._parent) root.SetParent(nullptr);
  Detach(root);
  root._scene = &scene;
  scene._roots.push_back(&root);
}

// --- searches, and messages to all components

namespace {
Ref<SceneObject> FindObject(const std::vector<SceneObject*>& objects, std::string_view name) {
  for (SceneObject* object : objects) {
    // Skips the whole branch. The search goes depth first, so a match below the first root comes
    // before a match at the second root.
    if (!object->IsActive()) continue;
    if (object->name == name) return *object;
    if (auto found = FindObject(object->Children(), name)) return found;
  }
  return nullptr;
}
}  // namespace

Ref<SceneObject> World::FindByName(std::string_view name) const {
  for (const auto& scene : _scenes)
    if (auto found = FindObject(scene->_roots, name)) return found;
  return nullptr;
}

void World::TellPause(bool isPaused) {
  // The list may grow during a callback, so the size is read again in each round. Active
  // components added on the way are told too.
  for (size_t i = 0; i < _components.size(); ++i) {
    if (!_components[i]->IsActive()) continue;
    try {
      _components[i]->OnAppPause(isPaused);
    } catch (const std::exception& error) {
      log::Error("{}::OnAppPause: {}", _components[i]->_type.name, error.what());
    }
  }
}

void World::TellQuit() {
  for (size_t i = 0; i < _components.size(); ++i)
    if (_components[i]->IsActive()) Call(*_components[i], &Component::OnAppQuit, "OnAppQuit");
}

}  // namespace engine
