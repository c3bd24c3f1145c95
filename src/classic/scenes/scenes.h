// What the classic game is made of: its scenes, and what a run brings with it. Each function draws
// one; scenes.cpp lists them.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace classic {

void DrawRun(engine::SceneObject& run);
void DrawGate(engine::SceneObject& gate);
void DrawBillboard(engine::SceneObject& object);

void AddScenes(engine::ContentCatalogue& catalogue);

}  // namespace classic
