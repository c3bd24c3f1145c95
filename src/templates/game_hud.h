// What is seen over a race, after its board.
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

// Parts of it that other HUDs have, too, at the same place.
void DrawHealth(engine::Rectangle& hud);
void DrawPause(engine::Rectangle& hud, game::GameHUD& view);
void DrawNitro(engine::Rectangle& hud, game::GameHUD& view);
/// What says that a shield is on; seen only then.
void DrawShield(engine::Rectangle& hud, game::GameHUD& view, engine::Box place);
/// After the nitro.
void DrawHints(engine::Rectangle& hud, game::GameHUD& view);

/// On a tablet, smaller toward this point of the board: the road ahead stays free.
void ShrinkOnTablets(engine::Rectangle& element, const engine::Box& box, engine::Vector2 toward);

}  // namespace templates
