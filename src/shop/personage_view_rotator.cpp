#include "shop/personage_view_rotator.h"

#include "road/rhd_flipper.h"

namespace game {

using engine::Time;

void PersonageViewRotator::OnPress(const engine::Touch&) {
  _isHeld = true;
  _speed = _dragged = 0;
}

void PersonageViewRotator::OnDrag(const engine::Touch& touch) {
  const float way = -touch.drag.x * _mirror->Hand() * rotatePower / power;
  _turn += way;
  _dragged += way;
}

void PersonageViewRotator::OnUpdate() {
  constexpr float FollowRate = 24;     // how fast the figure takes on the finger's speed, 1/s
  constexpr float ReturnDelay = 2.5f;  // time after which the figure starts to turn back, s
  constexpr float ReturnRate = 1.6f;   // how fast the figure turns back, 1/s
  if (!personage) return;
  const float seconds = Time::RealDelta();
  _timeSinceTouch = _isHeld ? 0 : _timeSinceTouch + seconds;
  if (_isHeld) {
    // Measures the figure's speed over the last frames. When the finger lifts, the figure keeps
    // turning at this speed.
    const float speed =
        engine::Lerp(_speed, std::exchange(_dragged, 0.f) / seconds, FollowRate * seconds);
    _speed = engine::Clamp(speed, -fastest, fastest);
  } else {
    _turn += _speed * seconds;
    _speed = engine::MoveTowards(_speed, 0, stopPower * seconds);
  }
  _turn = std::remainder(_turn, 360.f);
  if (_timeSinceTouch > ReturnDelay) _turn *= std::exp(-ReturnRate * seconds);
  personage->transform.SetLocalRotation(engine::FromEuler(0, atRest + _turn, 0));
}

}  // namespace game
