// What is seen of the missions: their page of the menu, the button that leads there, and the lines
// on loading screens, over a run and in the menu after it.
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
/// Top left, as it stands on the menu's first page.
void DrawMissionButton(engine::Rectangle& page);
/// Over the menu, once it opens.
MissionProgressShower& DrawMissionProgress(engine::Rectangle& screen);

/// In the result window, `y` is their lower edge; they come when told to (Show).
ConditionListRenderer& DrawRunConditions(engine::Rectangle& page, float y);

/// On a loading screen, right above `y`.
LoadingScreenMissions& DrawLoadingMissions(engine::Rectangle& screen, float y);
/// A child of the run's template.
void DrawMissionToast(engine::SceneObject& object);

}  // namespace classic
