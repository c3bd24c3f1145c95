// Makes a rival react to punches and kicks. The bike is pushed aside and sways. The rival loses
// control for a while and drops back. After the hardest blows the rival falls.
#pragma once
#include "bike/car_control.h"
#include "data/balance_static_data.h"
#include "engine/scene/scene.h"

namespace game {

class FightAnimation;
class FightingHitsViewer;
class MotoDeath;
class PersonageOnGameMotoSpawner;
class RivalBehaviour;
class RivalFightingBehaviour;

enum class FightSide { Left = -1, Right = 1 };

class FightingTarget : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<MotoDeath> death;
  engine::Ref<FightAnimation> animation;
  engine::Ref<PersonageOnGameMotoSpawner> spawner;
  engine::Ref<RivalBehaviour> behaviour;
  engine::Ref<RivalFightingBehaviour> fighting;
  engine::Ref<FightingHitsViewer> hits;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// Reacts to a blow from the side. `side` is the side on which the attacker sees the rival.
  void ApplySideKick(AttackTypeId typeId, FightSide side);
  /// Reacts to being rammed from behind.
  void ApplyBackKick(engine::Vector3 impulse);

  bool IsAlive() const { return !control->IsDead(); }
  /// False if the rival is already falling.
  bool CanBeStruck() const;
  const engine::RigidBody& Body() const { return *control->body; }

  /// Reported after a hard hit, when the big stars appear.
  engine::Event<> KnockedOut;

 protected:
  void OnUpdate() override;

 private:
  void ShowStars(balance::DamagePower power);
  void LoseControl();
  void RegainControl();

  StaticDataService* _staticData = nullptr;
  float _contusionLeft = 0;      // seconds without control
  float _wobblingAmplitude = 0;  // m
  float _wobblingFrequency = 0;
  float _wobblingIncreasing = 0;  // growth of the swaying, m/s
};

}  // namespace game
