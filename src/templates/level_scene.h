// The scene of a level: a road under a sky, to be ridden and to be seen. Its name says which one:
// "coast_sunset" is assets/levels/roads/coast_sunset.json.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace templates {

void DrawLevelScene(engine::SceneObject& scene);

/// Adds a template for each road and sky there is.
void AddLevelScenes(engine::ContentCatalogue& catalogue);

}  // namespace templates
