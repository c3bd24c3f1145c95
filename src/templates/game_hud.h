// Builds the HUD of a race.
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

// The HUDs of the classic game use these parts, too.
/// Adds a plate that darkens the road, but not the numbers and texts that are drawn after it.
void DrawDarkness(engine::Rectangle& hud, game::GameHUD& view);
/// Lets the HUD slide in when the ride begins, and out when it ends.
void AnimateHud(engine::Rectangle& hud, game::GameHUD& view);
void DrawHealth(engine::Rectangle& hud);
void DrawPause(engine::Rectangle& hud, game::GameHUD& view);
void DrawNitro(engine::Rectangle& hud, game::GameHUD& view);
/// Adds the icon that is visible while the rider has a shield.
void DrawShield(engine::Rectangle& hud, game::GameHUD& view, engine::Box place);
/// Adds the lessons that appear during a race. Call this after DrawNitro, because the lesson about
/// nitro needs the tank.
void DrawHints(engine::Rectangle& hud, game::GameHUD& view);

/// Makes a part smaller on tablets, so that players see the road. The point `toward` stays where it
/// is.
void ShrinkOnTablets(engine::Rectangle& element, const engine::Box& box, engine::Vector2 toward);

}  // namespace templates
