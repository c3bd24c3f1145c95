// A rival as somebody to be hit. A blow pushes his bike aside and makes it weave; for a while he
// has no control and drops back, or, after the hardest, he falls.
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

  /// From that side of the attacker.
  void ApplySideKick(AttackTypeId typeId, FightSide side);
  /// Rammed from behind.
  void ApplyBackKick(engine::Vector3 impulse);

  bool IsAlive() const { return !control->IsDead(); }
  /// Nobody strikes a man who falls already.
  bool CanBeStruck() const;
  const engine::RigidBody& Body() const { return *control->body; }

  /// A hard hit, once the big stars turn above him.
  engine::Event<> KnockedOut;

 protected:
  void OnUpdate() override;

 private:
  void ShowStars(balance::DamagePower power);
  void LoseControl();
  void RegainControl();

  StaticDataService* _staticData = nullptr;
  float _contusionLeft = 0;      // s without control
  float _wobblingAmplitude = 0;  // m
  float _wobblingFrequency = 0;
  float _wobblingIncreasing = 0;  // m a second
};

}  // namespace game
