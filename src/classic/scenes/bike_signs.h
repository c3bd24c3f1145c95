// What the run's HUD tells of the bike: how worn it is, and which booster helps it.
#pragma once
#include "ui/kit/kit.h"

namespace classic {

class CarDamage;

/// On the run, before its HUD.
CarDamage& DrawCarDamage(engine::SceneObject& run);
void DrawDamagePanel(game::Rectangle& hud, CarDamage& damage);
void DrawBoosterSign(game::Rectangle& hud);

}  // namespace classic
