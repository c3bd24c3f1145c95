/*
 * Keeps the shield's flag and the rider's invulnerability in step, and sets both before listeners
 * hear of the change.
 */
#include "bike/shield.h"

#include "sound/vibration_service.h"

namespace game {

void Shield::Deactivate(engine::Vector3 impulse) {
  _vibration->Medium();
  SetActive(false);
}

void Shield::SetActive(bool isOn) {
  death->SetInvulnerable(isOn);
  _isOn = isOn;
  ShieldActiveStatusChanged();
}

}  // namespace game
