// What a moment sounds and feels like: callers ask for a purchase or a near miss, not for a sound
// and a shake.
#pragma once

namespace game {

class ISoundEffectService;
class IVibrationService;

class IFeedbackService {
 public:
  virtual ~IFeedbackService() = default;
  virtual void FeedbackButton() = 0;
  virtual void Click() = 0;
  virtual void Purchase() = 0;
  virtual void Refusal() = 0;
  virtual void Overtaking() = 0;
  virtual void NearMiss() = 0;
  virtual void StrongAccident() = 0;
  virtual void WeakAccident() = 0;
};

class FeedbackService final : public IFeedbackService {
 public:
  FeedbackService(ISoundEffectService& soundEffect, IVibrationService& vibration)
      : _soundEffect(soundEffect), _vibration(vibration) {}

  void FeedbackButton() override;
  void Click() override;
  void Purchase() override;
  void Refusal() override;
  void Overtaking() override;
  void NearMiss() override;
  void StrongAccident() override;
  void WeakAccident() override;

 private:
  ISoundEffectService& _soundEffect;
  IVibrationService& _vibration;
};

}  // namespace game
