// Builds the obstacles on the road and the signs that warn of them: barriers, trains, boulders,
// crates. The class RoadThings places them.
#pragma once
#include "engine/render/mesh_renderer.h"

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddRoadThings(engine::ContentCatalogue& catalogue);

/// Adds a model from assets/models/road as a child of `object`.
engine::SceneObject& PutRoadModel(engine::SceneObject& object, const std::string& model,
                                  engine::Vector3 place = engine::Zero,
                                  engine::ModelLook look = {});

}  // namespace templates
