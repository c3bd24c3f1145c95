#include "effects/slow_motion.h"

#include "data/firebase_parameters.h"
#include "race/game_service.h"

namespace game {

using engine::Time;

void SlowMotion::SlomoEffect(Pulse pulse) {
  if (!followsHits && (pulse == Pulse::Light || pulse == Pulse::Strong)) return;
  if (pulse != Pulse::Victory && !_parameters->SlowmoOnCollisions) return;
  // Does nothing if a tester has changed the speed of the game.
  if (pulse != Pulse::Victory && !_isActing && Time::Scale() != 1) return;
  constexpr struct {
    float scale;
    float seconds;
    // Game time until slow motion starts, s. `Thrown` starts late, so that the rider has left the
    // bike first.
    double after = 0;
  } Pulses[] = {{0.2f, 0.35f}, {0.05f, 0.55f}, {1 / 3.f, 1.5f}, {0.1f, 0.65f, 0.24}};
  if (!_isActing) _scale = Time::Scale();
  const auto& wanted = Pulses[static_cast<int>(pulse)];
  _target = wanted.scale;
  _from = Time::Now() + wanted.after;
  _left = wanted.seconds;
  _isActing = true;
}

void SlowMotion::OnUpdate() {
  constexpr float AlmostFullSpeed = 0.98f;
  // Does nothing while the game is paused.
  if (!_isActing || Time::Scale() == 0 || !_game->CanManageTimeScale) return;
  if (Time::Scale() != _scale) {  // a tester has changed the speed
    _isActing = false;
    return;
  }
  if (Time::Now() < _from) {
    _scale = 1;
    return Time::SetScale(1);
  }
  if (_left <= 0) _target = 1;
  _left -= Time::RealDelta();
  // Slow motion starts quickly. Otherwise the hit would be over before players see it.
  const float share = (_target < 1 ? Time::RealDelta() * 3 : Time::Delta()) * blendSpeed;
  float scale = engine::Lerp(Time::Scale(), _target, share);
  if (_target == 1 && scale > AlmostFullSpeed) {
    scale = 1;
    _isActing = false;
  }
  _scale = scale;
  Time::SetScale(scale);
}

void SlowMotion::OnDisabled() {
  if (_isActing && Time::Scale() > 0) Time::SetScale(1);
  _isActing = false;
}

}  // namespace game
