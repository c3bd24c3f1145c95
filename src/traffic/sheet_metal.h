// Dents a mesh as if it were sheet metal. Cuts large faces into small ones around the hit, so that
// they can bend. Lamps and other parts on the metal move along with it.
#pragma once
#include "engine/render/mesh.h"

namespace game {

class Blow {
 public:
  /// `push` is how far the metal moves at the middle of the hit, m. The dent starts at the nearest
  /// point of the body's surface, even if `place` is beside the body.
  Blow(const engine::Bounds& body, engine::Vector3 place, engine::Vector3 push);

  void Bend(engine::Mesh& sheet) const;
  /// Returns how far the blow moves the point `place`.
  engine::Vector3 PushAt(engine::Vector3 place) const;

 private:
  void Turn(engine::Vertex& corner) const;

  engine::Vector3 _place, _push, _inward{0, 0, 0};
  // Axes of the body: 0 is x, 1 is y, 2 is z. `_in` is nearest to the direction of the blow.
  // `_right` and `_up` are the other two.
  int _in = 2, _right, _up;
};

}  // namespace game
