// Plays sounds and starts vibrations for what the player does: a near miss, a blow, or a tap for
// nitro with an empty tank.
#pragma once
#include "data/balance_static_data.h"
#include "effects/car_sound.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class FeedbackService;
class NearMissRegistrar;
class PlayerFightingBehaviour;
class PlayerNitroInitor;
class Race;
class SoundEffectService;
class VibrationService;

class MotoSoundInitor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarSound> sound;
  engine::Ref<CarControl> control;
  // Only the player's bike has these parts. `fighting` is not set in races without fights.
  engine::Ref<NearMissRegistrar> nearMisses;
  engine::Ref<PlayerNitroInitor> nitroInitor;
  engine::Ref<PlayerFightingBehaviour> fighting;

  void Constructor(FeedbackService& feedback, SoundEffectService& soundEffect,
                   VibrationService& vibration, Race& race) {
    _race = &race;
    _feedback = &feedback;
    _soundEffect = &soundEffect;
    _vibration = &vibration;
  }

 protected:
  void OnStart() override;

 private:
  void OnNearMiss();
  void OnEmptyNitro();
  void OnGate();
  void OnNitroTaken() { sound->AddNitro(); }
  void OnHit(float strength, float seconds);
  void OnBlow(AttackTypeId typeId);
  void OnRivalsBlow(bool hasHit);

  FeedbackService* _feedback = nullptr;
  SoundEffectService* _soundEffect = nullptr;
  VibrationService* _vibration = nullptr;
  Race* _race = nullptr;
  double _lastEmptyNitro = -10;  // game time of the last tap with an empty tank, s
};

}  // namespace game
