// Draws the classic game's scenes and the objects of a run. Each function draws one of them.
// scenes.cpp lists them with their names.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace classic {

void DrawRun(engine::SceneObject& run);
/// Draws the finish of a run.
void DrawGate(engine::SceneObject& gate);
/// Draws the shop in which players choose a booster before a run.
void DrawBoosterShop(engine::SceneObject& object);
void DrawGem(engine::SceneObject& gem);
void DrawGemHeap(engine::SceneObject& heap);
void DrawTicket(engine::SceneObject& ticket);
void DrawCrystal(engine::SceneObject& object);
void DrawBillboard(engine::SceneObject& object);
void DrawTimeGate(engine::SceneObject& gate);
void DrawKnockoutGate(engine::SceneObject& gate);
/// Draws the countdown "3, 2, 1, GO" over the run.
void DrawCountdown(engine::SceneObject& run);
void DrawSiren(engine::SceneObject& object);
void DrawBoss(engine::SceneObject& van);
/// Adds the police to a run, with their lights and the bar for an arrest.
void DrawPolice(engine::SceneObject& run);
void DrawSafe(engine::SceneObject& safe);
void DrawHeist(engine::SceneObject& run);
void DrawPatients(engine::SceneObject& run);
void DrawAccident(engine::SceneObject& object);
void DrawEndlessGate(engine::SceneObject& gate);
void DrawBooster(engine::SceneObject& booster);
void DrawGhost(engine::SceneObject& bike);
void DrawEndless(engine::SceneObject& run);

void AddScenes(engine::ContentCatalogue& catalogue);

}  // namespace classic
