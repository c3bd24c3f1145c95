// Lists the bones that move a garment, in the order in which the garment's mesh uses them. PutOn
// looks for the same names in the wearer's skeleton.
#pragma once
#include <string>
#include <vector>

#include "engine/render/mesh_renderer.h"

namespace game {

class ClothBonesCollection : public engine::Component {
 public:
  engine::Ref<engine::SkinnedRenderer> mesh;
  std::vector<std::string> BonesNames;

  /// Connects the garment to a skeleton. If two bones have the same name, uses the later one. If a
  /// bone is missing, its part of the garment does not move with the body.
  void PutOn(engine::SceneObject& skeleton);
};

}  // namespace game
