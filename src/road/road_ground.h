// The ground of a written road as meshes: asphalt with its lines, what lies on both sides, the sea.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/material.h"
#include "road/road_layout.h"

namespace game {

struct GroundPart {
  std::shared_ptr<engine::Mesh> mesh;
  engine::Material::Kind kind = engine::Material::Kind::Solid;
};

/// From one place to another; best in pieces of 250 to 500 m. Pieces that follow one another fit
/// when they meet at a multiple of 20 m. `middleLine`: see LevelRoadService.
std::vector<GroundPart> BuildGround(const RoadLayout& road, float middleLine,
                                    const std::vector<RoadLayout::Hole>& holes, float from,
                                    float to);

/// All around the road as far as the horizon: the land lies on top of it. Nothing where the road
/// never comes to the sea.
std::shared_ptr<engine::Mesh> BuildSea(const RoadLayout& road);

}  // namespace game
