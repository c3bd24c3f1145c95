/*
 * Looks up the player's body until it is found, then turns its velocity into the ring's fill and
 * the number.
 */
#include "hud/speedometer_view.h"

#include "race/race.h"

namespace game {

float SpeedometerView::NormalizedSpeed() const {
  return _body ? engine::Clamp01(engine::Length(_body->velocity) / maxSpeed) : 0;
}

void SpeedometerView::OnUpdate() {
  constexpr float ShownSpeedFactor = 2;  // shows 105 m/s as 210, because that feels faster
  if (!_body && _race->player) _body = _race->player->Get<engine::RigidBody>();
  if (!_body) return;
  filler->fill = engine::Lerp(filler->from, filler->to, NormalizedSpeed());
  const int speed = engine::RoundToInt(ShownSpeedFactor * engine::Length(_body->velocity));
  // Writes the text only when the rounded number changes. _shown starts at -1, so a standing
  // bike's 0 is written too.
  if (speed == _shown) return;
  _shown = speed;
  speedText->text = std::to_string(speed);
}

}  // namespace game
