// Dents a mesh like sheet metal. Flat parts get corners at the hit, and everything mounted there
// moves with them.
#pragma once
#include "engine/render/mesh.h"

namespace game {

class Blow {
 public:
  /// `push`: how far the metal moves where it is hit hardest, m. The dent starts at the nearest
  /// point of the body's surface, even if `place` is beside it.
  Blow(const engine::Bounds& body, engine::Vector3 place, engine::Vector3 push);

  void Bend(engine::Mesh& sheet) const;
  /// How far the blow moves this point.
  engine::Vector3 PushAt(engine::Vector3 place) const;

 private:
  engine::Vector3 _place, _push, _inward{0, 0, 0};
  int _in = 2, _right, _up;  // axes; `_in` is the direction of the blow
};

}  // namespace game
