// The names of the bones that move a garment, in the order that the garment's mesh uses. PutOn
// finds these bones in the wearer's skeleton.
#pragma once
#include <string>
#include <vector>

#include "engine/render/mesh_renderer.h"

namespace game {

class ClothBonesCollection : public engine::Component {
 public:
  engine::Ref<engine::SkinnedRenderer> mesh;
  std::vector<std::string> BonesNames;

  /// Connects the garment to a skeleton. If two bones have the same name, the later one is used. If
  /// a bone is missing, its part of the mesh does not move with the body.
  void PutOn(engine::SceneObject& skeleton);
};

}  // namespace game
