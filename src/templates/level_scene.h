// Builds the scenes of the levels, each with a road and a sky. Each scene has a file:
// "coast_sunset" is described in assets/levels/roads/coast_sunset.json.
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
