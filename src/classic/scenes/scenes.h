// What the classic game is made of: its scenes, and what a run brings with it. Each function draws
// one; scenes.cpp lists them.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace classic {

void DrawRun(engine::SceneObject& run);
/// The last one of a run; those on the way that give time; those where the last one is out.
void DrawGate(engine::SceneObject& gate);
/// Before the start.
void DrawBoosterShop(engine::SceneObject& object);
void DrawGem(engine::SceneObject& gem);
void DrawGemHeap(engine::SceneObject& heap);
void DrawTicket(engine::SceneObject& ticket);
void DrawCrystal(engine::SceneObject& object);
void DrawBillboard(engine::SceneObject& object);
void DrawTimeGate(engine::SceneObject& gate);
void DrawKnockoutGate(engine::SceneObject& gate);
/// "3, 2, 1, GO" over the run.
void DrawCountdown(engine::SceneObject& run);
void DrawSiren(engine::SceneObject& object);
void DrawBoss(engine::SceneObject& van);
/// Below the run.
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
