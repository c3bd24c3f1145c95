// What stands, rolls and drives on the road besides cars: gates, a train, stones, crates, and the
// signs that announce them. RoadThings sets them up.
#pragma once
#include "engine/render/mesh_renderer.h"

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddRoadThings(engine::ContentCatalogue& catalogue);

/// A model of assets/models/road below this object.
engine::SceneObject& PutRoadModel(engine::SceneObject& object, const std::string& model,
                                  engine::Vector3 place = engine::Zero,
                                  engine::ModelLook look = {});

}  // namespace templates
