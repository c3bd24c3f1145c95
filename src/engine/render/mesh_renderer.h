// Shows a mesh where its object stands.
//
//   auto& wheel = bike.Child("Wheel").Add<MeshRenderer>();
//   wheel.mesh = part.mesh;
//
//   AddModel(car, *models.Get("traffic/peleus"), paint);   // a whole model with its moving parts
#pragma once
#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"

namespace engine {

class MeshRenderer : public SceneRenderer {
 public:
  std::shared_ptr<const Mesh> mesh;
  std::shared_ptr<const Mesh> simple;  // for distance, shadow and reflection; none: the same
  /// Shared with whoever else holds it; none: the mesh's own colours.
  std::shared_ptr<Material> material;
  Shade shade = Shade::None;
  bool isSharp = false;  // bikes ride with the camera: speed does not blur them

  /// A copy of the material that only this one uses, made when first asked for.
  Material& OwnMaterial();

  Bounds WorldBounds() const override;
  void Gather(Shot& shot) override;

 private:
  std::shared_ptr<Material> _own;
};

/// A figure whose mesh follows bones.
class SkinnedRenderer : public SceneRenderer {
 public:
  std::shared_ptr<const Mesh> mesh;
  std::shared_ptr<const Mesh> simple;
  std::vector<Ref<SceneObject>> bones;  // in the mesh's order
  std::vector<Matrix4> fromMesh;        // from the resting mesh to each bone
  std::shared_ptr<Material> material;
  Shade shade = Shade::None;
  bool isSharp = false;

  Bounds WorldBounds() const override;
  void Gather(Shot& shot) override;

 private:
  std::vector<Matrix4> _pose;
};

struct ModelLook {
  std::shared_ptr<Material> material;
  const Model* simple = nullptr;  // parts of the same name are shown from afar
  Shade shade = Shade::None;
  bool isSharp = false;
};

/// Builds a model's parts below an object, each with its name, place and mesh:
/// "Steering/FrontWheel" can then be found and turned.
void AddModel(SceneObject& object, const Model& model, const ModelLook& look = {});

}  // namespace engine
