// What a moment sounds and feels like: callers ask for a purchase or a refusal, not for a sound
// and a shake.
#pragma once

namespace game {

class SoundEffectService;
class VibrationService;

class FeedbackService {
 public:
  FeedbackService(SoundEffectService& soundEffect, VibrationService& vibration)
      : _soundEffect(soundEffect), _vibration(vibration) {}

  void FeedbackButton();
  void Click();
  void Purchase();
  void Refusal();
  void NearMiss();
  void WeakAccident();

 private:
  SoundEffectService& _soundEffect;
  VibrationService& _vibration;
};

}  // namespace game
