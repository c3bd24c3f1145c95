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

/// Returns a smaller factor for a moment after the finger was lifted. The bike then brakes later,
/// so that a double tap for nitro costs no speed.
float PlayerHand::SafeDistanceFactor() {
  constexpr float Tap = 0.15f;  // a finger lifted for less than this counts as part of a tap, s
  constexpr float ShareInTap = 0.2f;  // safe distance during a tap, as a share of the usual one
  const float share = _parameters->RightSafeDistanceCoefficient;
  return 2 * (_lifted < Tap ? std::min(share, ShareInTap) : share);
}

/// Measures how long the finger has been lifted. Slows the bike down after the finish.
void PlayerHand::OnUpdate() {
  _lifted = _finger->IsHeld() ? 0 : _lifted + engine::Time::Delta();
  if (!control->IsRollingOut()) return;
  control->body->drag = engine::Lerp(control->body->drag, 3, 0.5f * engine::Time::Delta());
  if (control->nitro->IsActive()) control->nitro->Stop();
}

}  // namespace game
