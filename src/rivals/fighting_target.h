// What a punch or kick does to a rival. The bike is pushed aside and sways, and the rival falls
// back for a while. After the hardest blows the rival falls off the bike.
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
class RivalSpacing;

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
  engine::Ref<RivalSpacing> spacing;
  engine::Ref<FightingHitsViewer> hits;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// Reacts to a blow from beside. `side` says where the rival is, as seen by the attacker.
  void ApplySideKick(AttackTypeId typeId, FightSide side);
  /// Reacts when the player rams the rival from behind.
  void ApplyBackKick(engine::Vector3 impulse);

  bool IsAlive() const { return !control->IsDead(); }
  /// False if the rival is already falling.
  bool CanBeStruck() const;
  const engine::RigidBody& Body() const { return *control->body; }

  /// Reported once for each fall that the player has caused: when a deadly blow lands, or when the
  /// rival is rammed off the bike or falls while still dizzy from a blow.
  engine::Event<> KnockedOut;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ShowStars(balance::DamagePower power, float side);
  void LoseControl();
  void RegainControl();

  StaticDataService* _staticData = nullptr;
  float _contusionLeft = 0;      // time for which the rival still sways, s
  float _wobblingAmplitude = 0;  // how far the rival sways to each side, m
  float _wobblingFrequency = 0;
  float _wobblingIncreasing = 0;  // by how much the rival's swaying grows each second, m/s
};

}  // namespace game
