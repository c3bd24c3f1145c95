// Draws everything about missions: their page, the button to it, and the lines on loading screens,
// in the HUD and in the menu after a run.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace classic {

class ConditionListRenderer;
class LoadingScreenMissions;
class MissionProgressShower;

void DrawMissionsPage(engine::Rectangle& page);
/// Draws the button in the top left corner of the main page.
void DrawMissionButton(engine::Rectangle& page);
/// Draws the display that appears over the menu after a run.
MissionProgressShower& DrawMissionProgress(engine::Rectangle& screen);

/// Draws the list in the result window. `y` is its lower edge. It appears when Show is called.
ConditionListRenderer& DrawRunConditions(engine::Rectangle& page, float y);

/// Draws the list on a loading screen, right above `y`.
LoadingScreenMissions& DrawLoadingMissions(engine::Rectangle& screen, float y);
/// Draws the line in the HUD, on a child of the run's template.
void DrawMissionToast(engine::SceneObject& object);

}  // namespace classic
