// What the run's HUD tells of the bike: how worn it is, and which booster helps it.
#pragma once
#include "ui/kit/kit.h"

namespace classic {

class CarDamage;
class Earnings;
class RaceStartupMinigame;

/// On the run, before its HUD.
CarDamage& DrawCarDamage(engine::SceneObject& run);
void DrawDamagePanel(game::Rectangle& hud, CarDamage& damage);
void DrawBoosterSign(game::Rectangle& hud);
/// What near misses pay, beside the rider.
void DrawNearMisses(engine::SceneObject& run, Earnings& earnings);
/// What a start on the tachometer was worth.
void DrawStartBonus(engine::SceneObject& run, RaceStartupMinigame& start);

}  // namespace classic
