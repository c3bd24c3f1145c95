// Tells the player's ears and hands what his bike has just done: overtaken a car, missed one by a
// hand's breadth, hit something, or asked in vain for nitro.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class CarSound;
class IFeedbackService;
class ISoundEffectService;
class NearMissRegistrar;
class OvertakeRegister;

class MotoSoundInitor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarSound> sound;

  void Constructor(IFeedbackService& feedback, ISoundEffectService& soundEffect) {
    _feedback = &feedback;
    _soundEffect = &soundEffect;
  }

 protected:
  void OnStart() override;

 private:
  void OnOvertakeRegister();
  void OnNearMiss();
  void OnEmptyNitro();
  void OnHit(float strength, float seconds);

  IFeedbackService* _feedback = nullptr;
  ISoundEffectService* _soundEffect = nullptr;
  double _lastEmptyNitro = -10;  // game time
};

}  // namespace game
