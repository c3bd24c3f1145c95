// Draws the classic game's scenes and the objects of a run. Each function draws one of them.
// scenes.cpp lists them with their names.
#pragma once

namespace engine {
class ContentCatalogue;
class Rectangle;
class SceneObject;
}  // namespace engine

namespace classic {

// --- the menu

void DrawSplash(engine::SceneObject& scene);
void DrawLevelLoader(engine::SceneObject& object);
void DrawMainPage(engine::Rectangle& page);
/// Draws the buttons for garage, shop and map, which most pages share.
void DrawMainMenuButtons(engine::Rectangle& over);
inline constexpr const char* ModeBannerAddress = "Classic/ModeBanner";
void DrawModeBanner(engine::SceneObject& object);
void DrawGaragePage(engine::Rectangle& page);
void DrawMapPage(engine::Rectangle& page);
void DrawCyberPage(engine::Rectangle& page);
void DrawShopPage(engine::Rectangle& page);
void DrawDailyReward(engine::SceneObject& object);
void DrawTourneyPage(engine::Rectangle& page);
void DrawEndlessBoard(engine::Rectangle& page);
/// Draws the sign that the player pulls down to open the leaderboard of the endless ride. It hangs
/// on the main page.
void DrawEndlessButton(engine::Rectangle& page);

// --- a run

void DrawRun(engine::SceneObject& run);
void DrawRunHud(engine::SceneObject& run);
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
