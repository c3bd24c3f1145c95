#include "bike/player_hand.h"

#include <algorithm>

#include "bike/car_control.h"
#include "bike/finger.h"
#include "bike/nitro.h"

namespace game {

void PlayerHand::Constructor(Finger& finger, legacy::FirebaseParameters& parameters) {
  _finger = &finger;
  _parameters = &parameters;
}

float PlayerHand::Throttle() {
  return _finger->IsHeld() ? 1 : 0;
}

bool PlayerHand::ThrottleChanges() const {
  return _finger->WasPressed() || _finger->WasReleased();
}

/// Lets the bike brake later just after the finger was lifted. A double tap for nitro then costs no
/// speed.
float PlayerHand::SafeDistanceFactor() {
  // If the finger is lifted for less than this many seconds, the player may be double tapping.
  constexpr float DoubleTapPause = 0.15f;
  // Share of the usual safe distance that the bike keeps during a double tap.
  constexpr float ShareInDoubleTap = 0.2f;
  const float share = _parameters->RightSafeDistanceCoefficient;
  return 2 * (_lifted < DoubleTapPause ? std::min(share, ShareInDoubleTap) : share);
}

/// Measures how long the finger has been off the screen. After the finish, slows the bike down.
void PlayerHand::OnUpdate() {
  _lifted = _finger->IsHeld() ? 0 : _lifted + engine::Time::Delta();
  if (!control->IsRollingOut()) return;
  control->body->drag = engine::Lerp(control->body->drag, 3, 0.5f * engine::Time::Delta());
  if (control->nitro->IsActive()) control->nitro->Stop();
}

}  // namespace game
