// The scene of a level: a road under a sky. Its name is its file: "coast_sunset" is
// assets/levels/roads/coast_sunset.json.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace templates {

void DrawLevelScene(engine::SceneObject& scene);

/// Adds a template for each combination of road and sky that has a file.
void AddLevelScenes(engine::ContentCatalogue& catalogue);

}  // namespace templates
