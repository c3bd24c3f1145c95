/*
 * Passes each event on to the sound service, the vibration service or both. Click only makes a
 * sound, while NearMiss and WeakAccident only vibrate.
 */
#include "sound/feedback_service.h"

#include "sound/sound_effect_service.h"
#include "sound/vibration_service.h"

namespace game {

void FeedbackService::FeedbackButton() {
  _soundEffect.ButtonClick();
  _vibration.Light();
}
void FeedbackService::Click() {
  _soundEffect.Click();
}
void FeedbackService::Purchase() {
  _soundEffect.Purchase();
  _vibration.Light();
}
void FeedbackService::Refusal() {
  _soundEffect.Refusal();
  _vibration.Heavy();
}
void FeedbackService::NearMiss() {
  _vibration.Light();
}
void FeedbackService::WeakAccident() {
  _vibration.Medium();
}

}  // namespace game
