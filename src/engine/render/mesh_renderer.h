// Draws a mesh at the position of its object.
//
//   auto& wheel = bike.Child("Wheel").Add<MeshRenderer>();
//   wheel.mesh = part.mesh;
//
//   AddModel(car, "traffic/peleus");   // adds all parts of a model
#pragma once
#include <vector>

#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"

namespace engine {

class MeshRenderer : public SceneRenderer {
 public:
  std::shared_ptr<const Mesh> mesh;
  // Simpler mesh for distant objects, shadows and reflections. If null, `mesh` is always used.
  std::shared_ptr<const Mesh> simple;
  /// Colours of the mesh. Other objects may share the material. If null, the mesh keeps its own
  /// colours.
  std::shared_ptr<Material> material;
  Shade shade = Shade::None;
  bool isSharp = false;  // true for bikes, which move with the camera and so are not blurred

  /// Returns a copy of the material that only this object uses. Creates it when first called.
  Material& OwnMaterial();

  Bounds WorldBounds() const override;
  void Gather(Shot& shot) override;

 private:
  std::shared_ptr<Material> _own;
};

/// Draws a figure whose mesh is moved by bones.
class SkinnedRenderer : public SceneRenderer {
 public:
  std::shared_ptr<const Mesh> mesh;
  std::shared_ptr<const Mesh> simple;
  std::vector<Ref<SceneObject>> bones;  // in the order of the mesh's bone numbers
  std::vector<Matrix4> fromMesh;        // matrices from the mesh in its resting pose to each bone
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
  // Simpler model. In the distance, its parts replace the parts with the same name.
  const Model* simple = nullptr;
  Shade shade = Shade::None;
  bool isSharp = false;
};

/// Adds the parts of a model as children of an object. Each part has its name, position and mesh.
/// The game can then find parts such as "Steering/FrontWheel" and turn them.
void AddModel(SceneObject& object, const Model& model, const ModelLook& look = {});
/// Adds a model of the game's ModelLibrary, together with its simpler model.
void AddModel(SceneObject& object, const std::string& address, ModelLook look = {});

}  // namespace engine
