#include "traffic/car_lights.h"

namespace game {

using engine::PaintSlot;

namespace {

constexpr float BlinkOn = 0.35f;   // an indicator is lit for this time, s
constexpr float BlinkOff = 0.25f;  // between two blinks, the indicator is dark for this time, s
constexpr int Blinks = 8;
// Each flash of the headlights has a dim half and a bright half. In the first flash, each half
// takes this long, s.
constexpr float FirstFlash = 0.15f;
constexpr float FlashShrinks = 0.9f;  // each flash lasts this share of the flash before
constexpr int Flashes = 12;
// Brightness of the lamps. At 1 a lamp looks as in the car's model.
constexpr float FullBeam = 2, LowBeam = 0.8f, Tail = 1.5f, Brake = 2;
// Brightness of the headlights in the dim half of a flash. Darker lamps would look broken.
constexpr float BetweenFlashes = 0.65f;
// The farther away a car is, the brighter are its indicators.
constexpr float Near = 10;  // up to this distance, the indicators are at their darkest, m
constexpr float Far = 250;  // from this distance on, the indicators are at their brightest, m

constexpr auto BrakeRed = engine::Color::Hex(0xFF1C14),
               IndicatorAmber = engine::Color::Hex(0xFFA024);

/// Returns 1 if the headlights are bright, 0 if dim, and -1 after the last flash.
int FlashAt(float time) {
  float length = FirstFlash;
  for (int i = 0; i < Flashes; ++i, length *= FlashShrinks) {
    if (time < length) return 0;
    if (time < 2 * length) return 1;
    time -= 2 * length;
  }
  return -1;
}

}  // namespace

void CarLights::TurnOn() {
  _isOn = true;
  _isBraking = _isWarning = false;
  _blinkTime = _flashTime = -1;
  for (float& shown : _shown) shown = -1;  // so that Show sets each lamp anew
  Update(0, Far);
}

void CarLights::Darken() {
  _isOn = _isWarning = false;
  _blinkTime = _flashTime = -1;
  Update(0, Far);
}

void CarLights::SetBraking(bool isBraking) {
  _isBraking = isBraking;
}

void CarLights::Blink(CarSide side) {
  if (_isWarning || (_blinkTime >= 0 && side == _side)) return;
  _side = side;
  _blinkTime = 0;
}

void CarLights::Warn() {
  _isWarning = true;
  _blinkTime = 0;
}

void CarLights::FlashHeadlights() {
  if (_flashTime < 0) _flashTime = 0;
}

void CarLights::Update(float deltaTime, float distanceToPlayer) {
  float indicator = 0;
  if (_blinkTime >= 0) {
    const float phase = std::fmod(_blinkTime, BlinkOn + BlinkOff);
    if (phase < BlinkOn)
      indicator = engine::Lerp(1.6f, 2, engine::InverseLerp(Near, Far, distanceToPlayer));
    _blinkTime += deltaTime;
    if (!_isWarning && _blinkTime > Blinks * (BlinkOn + BlinkOff)) _blinkTime = -1;
  }
  float head = LowBeam;
  if (_flashTime >= 0) {
    const int flash = FlashAt(_flashTime);
    if (flash >= 0) head = flash > 0 ? FullBeam : BetweenFlashes;
    _flashTime = flash < 0 ? -1 : _flashTime + deltaTime;
  }
  Show(PaintSlot::HeadLamp, _isOn ? head : 0);
  Show(PaintSlot::TailLight, _isOn ? Tail : 0);
  Show(PaintSlot::LightLines, _isOn ? 1 : 0);
  Show(PaintSlot::BrakeLight, _isOn && _isBraking ? Brake : 0);
  const auto isLit = [&](CarSide side) { return _isOn && (_isWarning || _side == side); };
  Show(PaintSlot::LeftIndicator, isLit(CarSide::Left) ? indicator : 0);
  Show(PaintSlot::RightIndicator, isLit(CarSide::Right) ? indicator : 0);
}

/// Returns the colour in which a lamp shines. Usually this is its colour in the model. Brake lights
/// and indicators have fixed colours, because in some models their glass is too dark.
engine::Color CarLights::LitColor(PaintSlot slot) const {
  switch (slot) {
    case PaintSlot::BrakeLight:
      return BrakeRed;
    case PaintSlot::LeftIndicator:
    case PaintSlot::RightIndicator:
      return IndicatorAmber;
    default:
      return _car.LampColor(slot);
  }
}

void CarLights::Show(PaintSlot slot, float strength) {
  float& shown = _shown[static_cast<size_t>(slot)];
  if (shown == strength) return;
  shown = strength;
  _car.material.Set(slot, LitColor(slot), strength);
}

}  // namespace game
