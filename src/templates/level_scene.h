// Builds the scene of a level: a road under a sky. The scene "coast_sunset" comes from the file
// assets/levels/roads/coast_sunset.json.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace templates {

void DrawLevelScene(engine::SceneObject& scene);

/// Adds a template for each file in assets/levels/roads.
void AddLevelScenes(engine::ContentCatalogue& catalogue);

}  // namespace templates
