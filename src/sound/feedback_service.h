// Plays the sound and vibration that belong to an event, such as a purchase or a refusal.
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
