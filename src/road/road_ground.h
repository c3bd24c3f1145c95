// Builds the meshes of the ground: asphalt with its lines, the land on both sides, and the sea.
#pragma once
#include <memory>

#include "road/road_layout.h"

namespace engine {
class Mesh;
}

namespace game {

struct GroundMeshes {
  std::shared_ptr<engine::Mesh> asphalt, land;  // a mesh is empty if there is no such ground
};

/// Builds the ground between two distances along the road. Pieces of 250 to 500 m are best. Pieces
/// join without a gap at multiples of 20 m. `middleLine`: x of the double yellow line, m.
GroundMeshes BuildGround(const RoadLayout& road, float middleLine,
                         const std::vector<RoadLayout::Hole>& holes, float from, float to);

/// Builds the sea, from horizon to horizon. The land covers part of it. Returns nothing if no part
/// of the road lies beside the sea.
std::shared_ptr<engine::Mesh> BuildSea(const RoadLayout& road);

}  // namespace game
