// The names of the bones that move a garment, in the order of its mesh. PutOn finds them in the
// skeleton of the wearer.
#pragma once
#include <string>
#include <vector>

#include "engine/render/mesh_renderer.h"

namespace game {

class ClothBonesCollection : public engine::Component {
 public:
  engine::Ref<engine::SkinnedRenderer> mesh;
  std::vector<std::string> BonesNames;

  /// Connects the garment to a skeleton. If two bones share a name, the later one counts. A part of
  /// the mesh whose bone is missing does not move with the body.
  void PutOn(engine::SceneObject& skeleton);
};

}  // namespace game
