// The HUD during a race.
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

// These parts are also used by other HUDs, at the same place.
void DrawHealth(engine::Rectangle& hud);
void DrawPause(engine::Rectangle& hud, game::GameHUD& view);
void DrawNitro(engine::Rectangle& hud, game::GameHUD& view);
/// Adds the sign that is shown while the player has a shield.
void DrawShield(engine::Rectangle& hud, game::GameHUD& view, engine::Box place);
/// Call this after DrawNitro.
void DrawHints(engine::Rectangle& hud, game::GameHUD& view);

/// Makes an element smaller on tablets, toward the point `toward`. This keeps the road ahead
/// visible.
void ShrinkOnTablets(engine::Rectangle& element, const engine::Box& box, engine::Vector2 toward);

}  // namespace templates
