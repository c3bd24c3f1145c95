/*
 * Paints the lamps and switches their glows; the brake light follows the speed, the others change
 * on request.
 */
#include "effects/bike_lights.h"

#include "bike/car_control.h"

namespace game {

using engine::Color;
using engine::PaintSlot;

void MotoTailLights::OnUpdate() {
  const float speed = carControl->speed;
  if (speed > OffAbove) {
    // Stays true from here on: it only keeps the light off until the bike first passes 50 m/s.
    _wasFast = true;
    if (_areOn) Show(false);
  } else if (speed < OnBelow && _wasFast && !_areOn) {
    // Between the two speeds nothing changes: at 40 m/s, the light stays on after 30 but off after
    // 60.
    Show(true);
  }
}

void MotoTailLights::Show(bool areOn) {
  _areOn = areOn;
  if (material) material->Set(PaintSlot::BrakeLight, Color::Hex(0xFF1C14), areOn ? 1.6f : 0);
}

void MotoLight::BecomeRivals(Color tail) {
  if (headlight) headlight->object.SetActive(false);
  if (tailGlow) tailGlow->color = tail;
  if (material && _isOn) material->Set(PaintSlot::TailLight, tail);
}

void MotoLight::Switch(bool isOn) {
  _isOn = isOn;
  for (const auto& light : {headlight, tailGlow})
    if (light) light->object.SetActive(isOn);
  if (!material) return;
  for (const PaintSlot slot : {PaintSlot::HeadLamp, PaintSlot::TailLight}) {
    if (isOn)
      material->Clear(slot);
    else
      material->Set(slot, Color::Hex(0x14161E), 0);
  }
}

}  // namespace game
