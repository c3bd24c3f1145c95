/*
 * Builds, rearranges and searches the tree of scene objects, and passes changes on to the world.
 * Add opens a Birth, from which the Component constructor takes its object and type, then
 * registers the component and, on an awake object, injects its services. Searches skip dying
 * components and return the converted pointer with its handle. Destroy only marks and queues the
 * object; it frees nothing itself.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/scene/world.h"

namespace engine {

// --- creating components

namespace {

/// While a Birth exists, every new component belongs to `object`. So the constructors of components
/// need no parameters.
struct Birth {
  SceneObject& object;
  detail::ComponentType& type;
  // Births can nest: if a component's constructor adds another component, the destructor of the
  // inner Birth makes the outer one current again.
  Birth* outer = std::exchange(current, this);

  ~Birth() { current = outer; }
  static Birth& Current() {
    if (!current) throw std::logic_error("components are made by SceneObject::Add");
    return *current;
  }

 private:
  static inline Birth* current = nullptr;
};

int componentTypes = 0;

}  // namespace

Component::Component() noexcept
    : object(Birth::Current().object),
      transform(object.transform),
      world(object.world),
      _handle(handles::Take()),
      _type(Birth::Current().type) {}

Component& SceneObject::Add(detail::ComponentType& type) {
  // Numbers start at 1, so 0 means that the class has none yet. CastTable uses the number as an
  // index.
  if (!type.number) type.number = ++componentTypes;
  Component* component;
  {
    const Birth birth{*this, type};
    component = type.make();
  }
  _components.push_back(component);
  world.Register(*component);
  // On a dying object, IsActive is false, so the new component may still get its services below
  // but is not activated.
  if (_isDying) component->Destroy();
  if (_isAwake) {
    world.Inject(*component);
    if (IsActive()) world.Activate({component});
  }
  return *component;
}

// --- the object

SceneObject::SceneObject(World& world, std::string_view name)
    : name(name), world(world), transform(*this), _handle(handles::Take()) {}

SceneObject::~SceneObject() {
  handles::Release(_handle);
}

SceneObject& SceneObject::Child(std::string_view childName, FunctionRef<void(SceneObject&)> build) {
  return world.Create(childName, build, this);
}

void SceneObject::SetActive(bool isActive) {
  if (_isActive == isActive) return;
  _isActive = isActive;
  if (_isAwake) world.UpdateActive(*this);
}

std::vector<SceneObject*>& SceneObject::Siblings() {
  return _parent ? _parent->_children : _scene->_roots;
}

void SceneObject::MakeLast() {
  auto& all = Siblings();
  const auto own = std::find(all.begin(), all.end(), this);
  // Keeps the order of the others: if this object is B, then A B C becomes A C B.
  std::rotate(own, own + 1, all.end());
}

void SceneObject::SetParent(SceneObject* parent, bool keepsWorldPose) {
  if (parent == _parent) return;
  // Starts at the new parent itself, so an object cannot become its own parent either. Runs before
  // anything changes, so the exception leaves the tree as it was.
  for (const SceneObject* above = parent; above; above = above->_parent)
    if (above == this) throw std::logic_error("'" + Path() + "' cannot hang below itself");
  // Pose and scale must be read before Detach, while the old parent still applies.
  const Pose pose = transform.WorldPose();
  const Vector3 scale = transform.WorldScale();
  world.Detach(*this);
  world.Attach(*this, parent);
  ++world._parentChanges;
  transform.MarkStale();
  if (keepsWorldPose) {
    // Divides by the new parent's scale: a world scale of 6 below a parent of scale 2 gives a
    // local scale of 3. Where the parent's scale is 0, the axis gets 1, which avoids a division by
    // zero.
    const Vector3 above = parent ? parent->transform.WorldScale() : One;
    transform.SetLocalScale({above.x ? scale.x / above.x : 1, above.y ? scale.y / above.y : 1,
                             above.z ? scale.z / above.z : 1});
    transform.SetPose(pose);
  }
  if (parent && parent->_isDying) Destroy();
  // If this object is being destroyed, lets the world delete it, because its old parent no longer
  // does so.
  if (_isDying) world._dyingObjects.push_back(this);
  if (_isAwake) world.UpdateActive(*this);
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (SceneObject* child : _children) {
    if (child->_isDying || child->name != first) continue;
    if (slash == std::string_view::npos) return *child;
    // Siblings may share a name. If the first "A" has no child "B", the search for "A/B" goes on
    // with the next "A".
    if (auto found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

detail::Found SceneObject::First(detail::CastTable& type) const {
  for (Component* component : _components)
    if (!component->IsDying())
      if (void* found = type.Cast(*component)) return {found, component->GetHandle()};
  return {};
}

detail::Found SceneObject::FirstInChildren(detail::CastTable& type) const {
  detail::Found found;
  VisitComponents([&](Component& component) {
    if (void* thing = type.Cast(component)) found = {thing, component.GetHandle()};
    return found.thing == nullptr;
  });
  return found;
}

detail::Found SceneObject::FirstInParents(detail::CastTable& type) const {
  for (const SceneObject* object = this; object; object = object->Parent())
    if (const auto found = object->First(type); found.thing) return found;
  return {};
}

std::vector<detail::Found> SceneObject::All(detail::CastTable& type) const {
  std::vector<detail::Found> all;
  for (Component* component : _components)
    if (!component->IsDying())
      if (void* found = type.Cast(*component)) all.push_back({found, component->GetHandle()});
  return all;
}

std::vector<detail::Found> SceneObject::AllInChildren(detail::CastTable& type) const {
  std::vector<detail::Found> all;
  VisitComponents([&](Component& component) {
    if (void* found = type.Cast(component)) all.push_back({found, component.GetHandle()});
    return true;
  });
  return all;
}

void SceneObject::VisitComponents(FunctionRef<bool(Component&)> visit) const {
  struct Walk {
    FunctionRef<bool(Component&)> visit;
    bool Object(const SceneObject& object) {
      // Skips the whole subtree of a dying object, but returns true so that the walk goes on with
      // its siblings. A false from `visit` ends the walk on all levels.
      if (object._isDying) return true;
      for (Component* component : object._components)
        if (!component->IsDying() && !visit(*component)) return false;
      for (const SceneObject* child : object._children)
        if (!Object(*child)) return false;
      return true;
    }
  };
  Walk{visit}.Object(*this);
}

void SceneObject::Destroy() {
  if (_isDying) return;
  world.MarkDying(*this);
  world._dyingObjects.push_back(this);
}

std::string SceneObject::Path() const {
  return _parent ? _parent->Path() + "/" + name : name;
}

}  // namespace engine
