// A rival who strikes at the player when he is beside him. His face tells it a moment before.
#pragma once
#include <optional>

#include "bike/car_control.h"
#include "data/balance_static_data.h"
#include "engine/scene/scene.h"

namespace game {

class FightAnimation;
class PersonageOnGameMotoSpawner;
class PlayerFightingBehaviour;
class RideTogether;

class RivalFightingBehaviour : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> rival;
  engine::Ref<FightAnimation> animation;
  engine::Ref<PersonageOnGameMotoSpawner> spawner;
  float rest = 3;  // s from one blow until he seeks the next

  void Constructor(StaticDataService& staticData, GameService& game);
  void Initialize(engine::Ref<CarControl> player);

  /// He would strike, if only he were near enough.
  bool IsReady() const;
  /// He gives back what he got.
  std::optional<AttackTypeId> LastReceivedAttack;

 protected:
  void OnStart() override;
  void OnEnabled() override { ShowAnger(false); }
  void OnDisabled() override { ShowAnger(false); }
  void OnUpdate() override;

 private:
  engine::Vector3 WayToPlayer() const;
  bool IsPlayerNear() const;
  /// Or locked to a rival, or still swaying from the last blow: nobody strikes him then.
  bool IsPlayerFighting() const;
  /// Not before the bikes have left their lanes. Nobody hits a man who is down, and whoever was
  /// struck himself (FightingTarget switches this off) misses with a blow that he had begun.
  bool IsFightOn() const;
  void ShowAnger(bool isAngry);
  void Attack();
  AttackTypeId ChooseAttack(float distance);
  void Kicked(AttackTypeId typeId);
  engine::Routine WobblePlayer();

  StaticDataService* _staticData = nullptr;
  GameService* _game = nullptr;
  engine::Ref<CarControl> _player;
  engine::Ref<FightAnimation> _playerAnimation;
  engine::Ref<PlayerFightingBehaviour> _playerFighting;
  engine::Ref<RideTogether> _playerTogether;
  float _cooldown = 0;      // s until his next blow
  double _lastBlow = -100;  // game time
  bool _isAttack = false;
};

}  // namespace game
