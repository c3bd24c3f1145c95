// Builds the things on the road besides cars: barriers, trains, boulders, crates, and their warning
// signs. The class RoadThings places these things on the road.
#pragma once
#include "engine/render/mesh_renderer.h"

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddRoadThings(engine::ContentCatalogue& catalogue);

/// Adds a model of assets/models/road as a child of `object`.
engine::SceneObject& PutRoadModel(engine::SceneObject& object, const std::string& model,
                                  engine::Vector3 place = engine::Zero,
                                  engine::ModelLook look = {});

}  // namespace templates
