// Builds the HUD that is visible during a race.
#pragma once

#include "engine/ui/brush.h"

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine
namespace game {
class GameHUD;
}

namespace templates {

inline constexpr const char* GameHudAddress = "GameHud";
void DrawGameHud(engine::SceneObject& object);

// Other HUDs also use these two parts, at the same place.
void DrawHealth(engine::Rectangle& hud);
void DrawPause(engine::Rectangle& hud, game::GameHUD& view);
void DrawNitro(engine::Rectangle& hud, game::GameHUD& view);
/// Adds the sign that shows that the player has a shield.
void DrawShield(engine::Rectangle& hud, game::GameHUD& view, engine::Box place);
/// Adds the lessons of the race. Call this after DrawNitro.
void DrawHints(engine::Rectangle& hud, game::GameHUD& view);

/// Shrinks an element on tablets, so that the road stays visible. The point `toward` stays in
/// place.
void ShrinkOnTablets(engine::Rectangle& element, const engine::Box& box, engine::Vector2 toward);

}  // namespace templates
