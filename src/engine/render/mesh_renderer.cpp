/*
 * Hands meshes of scene objects to a Shot and builds such objects from a Model. Each Gather
 * appends one entry with raw pointers to the renderer's mesh and material, so the renderer must
 * keep these while the shot is in use. AddModel first creates an object for each part and then the
 * renderers, which use the same Gather path afterwards.
 */
#include "engine/render/mesh_renderer.h"

#include <algorithm>

#include "engine/container/container.h"
#include "engine/scene/world.h"

namespace engine {

// The topmost parent's address serves as a common mark for all parts of one vehicle. As a const
// void* it is good for comparing, not for access.
const void* WholeOf(const SceneObject& part) {
  const SceneObject* top = &part;
  while (top->Parent()) top = top->Parent();
  return top;
}

// Reports changes only: repeated calls with the same value do nothing. The flag is stored before
// the call, so a handler that reads it sees the new state.
void WatchedRenderer::Look(bool isSeen) {
  if (isSeen == _isVisible) return;
  _isVisible = isSeen;
  (isSeen ? BecameVisible : BecameInvisible)();
}

// --- meshes

Material& MeshRenderer::OwnMaterial() {
  // Compares with the current material, so if someone assigns another one later, the next call
  // copies that one instead of returning the old copy.
  if (!_own || material != _own)
    material = _own = std::make_shared<Material>(material ? *material : Material());
  return *_own;
}

Bounds MeshRenderer::WorldBounds() const {
  return mesh ? mesh->GetBounds().Moved(transform.WorldMatrix()) : Bounds::Empty();
}

void MeshRenderer::Gather(Shot& shot) {
  if (!mesh) return;
  shot.meshes.push_back({.mesh = mesh.get(),
                         .simple = simple.get(),
                         .material = material.get(),
                         .pose = transform.WorldMatrix(),
                         .shade = shade,
                         .isSharp = isSharp,
                         .share = share,
                         .whole = isSharp ? WholeOf(object) : nullptr});
}

// --- figures

Bounds SkinnedRenderer::WorldBounds() const {
  constexpr float FleshThickness = 0.3f;  // m by which the body reaches beyond each bone
  Bounds bounds = Bounds::Empty();
  for (const auto& bone : bones)
    if (bone) bounds.Add(bone->transform.Position());
  // Leaves before the widening, because a figure without any bones left must stay empty and not
  // get a size from the margin.
  if (bounds.IsEmpty()) return bounds;
  return {bounds.min - FleshThickness, bounds.max + FleshThickness};
}

void SkinnedRenderer::Gather(Shot& shot) {
  if (!mesh) return;
  _pose.clear();
  for (size_t i = 0; i < bones.size(); ++i) {
    // A missing bone takes the figure's own matrix rather than being skipped, since the vertices
    // refer to bones by their position in this list.
    const Matrix4 bone = bones[i] ? bones[i]->transform.WorldMatrix() : transform.WorldMatrix();
    // The right-hand matrix acts first: it takes a vertex from the resting mesh to the bone, and
    // the bone's matrix then takes it into the world.
    _pose.push_back(i < fromMesh.size() ? bone * fromMesh[i] : bone);
  }
  shot.meshes.push_back({.mesh = mesh.get(),
                         .simple = simple.get(),
                         .material = material.get(),
                         .pose = _pose.empty() ? transform.WorldMatrix() : _pose.front(),
                         .bones = _pose,
                         .reach = WorldBounds(),
                         .shade = shade,
                         .isSharp = isSharp,
                         .share = share,
                         .whole = isSharp ? WholeOf(object) : nullptr});
}

// --- whole models

void AddModel(SceneObject& root, const Model& model, const ModelLook& look) {
  std::vector<SceneObject*> objects;
  // Gives only the largest part a dark spot on the ground, so that a car has one spot and not five.
  float largest = 0;
  const auto size = [](const ModelPart& part) {
    return part.mesh ? Length(part.mesh->GetBounds().Size()) : 0;
  };
  for (const ModelPart& part : model.parts) largest = std::max(largest, size(part));
  for (const ModelPart& part : model.parts) {
    // Works in one pass because parents come before their children, so objects[part.parent] exists
    // already. Index i in `objects` matches index i in the model's parts.
    SceneObject& object = (part.parent < 0 ? root : *objects[part.parent]).Child(part.name);
    object.transform.SetLocalPose(part.pose);
    object.transform.SetLocalScale(part.scale);
    objects.push_back(&object);
  }
  // Needs a second loop, because a figure's bones may come later in the list than the part with
  // its mesh.
  for (size_t i = 0; i < model.parts.size(); ++i) {
    const ModelPart& part = model.parts[i];
    if (!part.mesh) continue;
    const ModelPart* other = look.simple ? look.simple->Find(part.name) : nullptr;
    Shade shade = look.shade;
    // With Shade::Cast, smaller parts still get CastOnly; any other shade becomes None. Parts that
    // tie for the largest size all keep the full shade.
    if (size(part) < largest) shade = shade == Shade::Cast ? Shade::CastOnly : Shade::None;
    const auto show = [&](auto& renderer) {
      renderer.mesh = part.mesh;
      if (other) renderer.simple = other->mesh;
      renderer.material = look.material;
      renderer.shade = shade;
      renderer.isSharp = look.isSharp;
    };
    if (part.skin < 0) {
      show(objects[i]->Add<MeshRenderer>());
      continue;
    }
    auto& figure = objects[i]->Add<SkinnedRenderer>();
    show(figure);
    for (const int bone : model.skins[part.skin].bones) figure.bones.push_back(*objects[bone]);
    figure.fromMesh = model.skins[part.skin].fromMesh;
  }
}

void AddModel(SceneObject& object, const std::string& address, ModelLook look) {
  auto& models = object.world.Services()->Get<ModelLibrary>();
  // This local pointer keeps the far model alive during the call, since look.simple is a plain
  // pointer. Afterwards the renderers share the meshes themselves.
  const auto simple = models.GetFar(address);
  look.simple = simple.get();
  AddModel(object, *models.Get(address), look);
}

}  // namespace engine
