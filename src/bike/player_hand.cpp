#include "bike/player_hand.h"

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

bool PlayerHand::Tips() const {
  return _finger->WasPressed() || _finger->WasReleased();
}

float PlayerHand::Care() {
  return _parameters->RightSafeDistanceCoefficient * 2;
}

/// After the gate he lets it roll out, ever slower.
void PlayerHand::OnUpdate() {
  if (!control->IsRollingOut()) return;
  control->body->drag = engine::Lerp(control->body->drag, 3, 0.5f * engine::Time::Delta());
  if (control->nitro->IsActive()) control->nitro->Stop();
}

}  // namespace game
