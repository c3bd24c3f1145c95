// On every garment: the names of the bones that carry its mesh, in the mesh's order. Whoever puts
// it on looks for them in his own skeleton.
#pragma once
#include <string>
#include <vector>

#include "engine/render/mesh_renderer.h"

namespace game {

class ClothBonesCollection : public engine::Component {
 public:
  engine::Ref<engine::SkinnedRenderer> mesh;
  std::vector<std::string> BonesNames;

  /// Of two bones with one name the later counts; one that is missing leaves its part of the mesh
  /// where the garment is.
  void PutOn(engine::SceneObject& skeleton);
};

}  // namespace game
