#include "engine/ui/button.h"

#include <utility>

#include "engine/ui/interface.h"

namespace engine {

namespace {
constexpr float SinkTime = 0.05f;  // s until a pressed button is fully down
constexpr float RiseTime = 0.12f;  // s until a released button is up again
constexpr float SinkDepth = 8;     // units by which a pressed button moves down
// Seconds without a touch until an inviting button starts to grow and shrink.
constexpr float InvitesAfter = 5;
constexpr float InviteTime = 1.2f;     // s for growing and shrinking once
constexpr float InviteGrowth = 0.03f;  // how much the button grows, as a share of its size
}  // namespace

// --- button

void Button::Click() {
  if (IsActive()) Clicked();
}

void Button::OnPress(const Touch&) {
  _isPressed = true;
  Pressed();
}

void Button::OnRelease(const Touch& touch) {
  _isPressed = false;
  Released();
  if (touch.isInside) Click();
}

void Button::OnCancel() {
  if (!std::exchange(_isPressed, false)) return;
  Released();
}

void Button::Refresh(float realSeconds) {
  _depth =
      MoveTowards(_depth, _isPressed ? 1.f : 0.f, realSeconds / (_isPressed ? SinkTime : RiseTime));
  sway.y = -SinkDepth * _depth;
  swell = 1;
  const float idle = invites ? world.System<Interface>().IdleTime() - InvitesAfter : 0;
  if (idle > 0) {
    const float wave = std::sin(idle / InviteTime * Pi);
    swell += InviteGrowth * wave * wave;
  }
}

// --- toggle

Toggle::Toggle() {
  Clicked.Add(this, &Toggle::Flip);
}

void Toggle::Set(bool isOn) {
  if (_isOn == isOn) return;
  _isOn = isOn;
  Show();
  Changed(isOn);
}

void Toggle::Show() {
  if (whenOn) whenOn->SetActive(_isOn);
  if (whenOff) whenOff->SetActive(!_isOn);
}

// --- slider

void Slider::Set(float value) {
  value = Clamp(value, least, most);
  if (isWhole) value = static_cast<float>(RoundToInt(value));
  if (value == _value) return;
  _value = value;
  Changed(value);
}

void Slider::Follow(const Touch& touch) {
  const Box box = LocalBox();
  Set(Lerp(least, most, (ToLocal(touch.position).x - box.x) / box.width));
}

void Slider::Refresh(float) {
  const float share = InverseLerp(least, most, _value);
  if (filled) filled->fill = share;
  if (!knob) return;
  knob->place.anchorLow.x = knob->place.anchorHigh.x = share;
  knob->place.position.x = 0;
}

}  // namespace engine
