// Draws the parts of the HUD that show the bike's damage and booster.
#pragma once
#include "ui/kit/kit.h"

namespace classic {

class CarDamage;
class Earnings;
class RaceStartupMinigame;

/// Adds the component that keeps track of the bike's damage. DrawDamagePanel needs it.
CarDamage& DrawCarDamage(engine::SceneObject& run);
void DrawDamagePanel(game::Rectangle& hud, CarDamage& damage);
void DrawBoosterSign(game::Rectangle& hud);
/// Draws the reward for a near miss. It appears beside the bike.
void DrawNearMisses(engine::SceneObject& run, Earnings& earnings);
/// Draws the result of the start duel.
void DrawStartBonus(engine::SceneObject& run, RaceStartupMinigame& start);

}  // namespace classic
