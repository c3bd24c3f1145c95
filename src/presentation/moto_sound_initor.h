// Tells the player's ears and hands what his bike has just done: overtaken a car, missed one by a
// hand's breadth, hit something.
#pragma once
#include "engine/scene/scene.h"

namespace bike {
class NearMissRegistrar;
class OvertakeRegister;
}  // namespace bike

namespace presentation {

class CarSound;
class IFeedbackService;

class MotoSoundInitor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarSound> sound;

  void Constructor(IFeedbackService& feedback) { _feedback = &feedback; }

 protected:
  void OnStart() override;

 private:
  void OnOvertakeRegister();
  void OnNearMiss();
  void OnHit(float strength, float seconds);

  IFeedbackService* _feedback = nullptr;
};

}  // namespace presentation
