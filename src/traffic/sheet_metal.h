// Bends a mesh where it is hit, as sheet metal does: what is flat gets corners there first, and
// whatever is mounted on it goes along.
#pragma once
#include "engine/render/mesh.h"

namespace game {

/// `push`: m, at the place that is hit hardest; it counts from the skin on, wherever around it the
/// blow was felt.
void BendSheetMetal(engine::Mesh& sheet, engine::Vector3 place, engine::Vector3 push);

}  // namespace game
