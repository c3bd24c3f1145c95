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
/// Draws the button that opens the missions page. It is in the top left corner of the main page.
void DrawMissionButton(engine::Rectangle& page);
/// Draws the missions' progress, which appears over the menu after a run.
MissionProgressShower& DrawMissionProgress(engine::Rectangle& screen);

/// Draws the list of conditions in the result window. `y` is the lower edge of the list. The list
/// appears when Show is called.
ConditionListRenderer& DrawRunConditions(engine::Rectangle& page, float y);

/// Draws the list of missions on a loading screen, right above `y`.
LoadingScreenMissions& DrawLoadingMissions(engine::Rectangle& screen, float y);
/// Draws the line that shows a mission's progress during a run.
void DrawMissionToast(engine::SceneObject& object);

}  // namespace classic
