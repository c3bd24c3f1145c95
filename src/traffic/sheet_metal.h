// Bends a mesh where it is hit, as sheet metal does: what is flat gets corners there first, and
// whatever is mounted on it goes along.
#pragma once
#include "engine/render/mesh.h"

namespace game {

class Blow {
 public:
  /// `push`: m, at the place that is hit hardest; it counts from the skin of the body on, wherever
  /// around it the blow was felt.
  Blow(const engine::Bounds& body, engine::Vector3 place, engine::Vector3 push);

  void Bend(engine::Mesh& sheet) const;
  /// How far it moves what is there.
  engine::Vector3 PushAt(engine::Vector3 place) const;

 private:
  engine::Vector3 _place, _push, _inward{0, 0, 0};
  int _in = 2, _right, _up;  // axes; the first one is the blow's
};

}  // namespace game
