#include "ui/bar_slider.h"

#include <cmath>

namespace game {

using engine::Time;

void BarSlider::Display(float value) {
  constexpr float Parts = 13;
  _newValue = std::nearbyint(value * Parts) / Parts;
  object.SetActive(true);
  Begin();
}

void BarSlider::OnEnabled() {
  Begin();
  HP_fill->fill = _newValue;
  HP_fill->color = colors[0];
}

void BarSlider::Begin() {
  if (!_sinking.IsRunning()) _sinking = Sink();
}

engine::Routine BarSlider::Sink() {
  constexpr float Speed = 3.5f;   // how fast the bar sinks, 1/s
  constexpr float Near = 0.025f;  // the bar jumps to its new value when it is this close
  constexpr float Half = 0.6f, NearlyEmpty = 0.3f;  // below these values the bar changes its colour
  if (_newValue == 1) {
    HP_fill->fill = 1;
  } else if (animation) {
    animation.Play("HpBar_Dmg");
  }
  dmgHP_fill->fill = _newValue == 1 ? 0 : HP_fill->fill;
  while (std::abs(HP_fill->fill - _newValue) > Near) {
    float& fill = HP_fill->fill;
    fill = engine::Lerp(fill, _newValue, Time::PhysicsStep * Speed);
    HP_fill->color = colors[fill < NearlyEmpty ? 2 : fill <= Half ? 1 : 0];
    co_await engine::NextPhysicsStep();
  }
  HP_fill->fill = _newValue;
  dmgHP_fill->fill = 0;
}

}  // namespace game
