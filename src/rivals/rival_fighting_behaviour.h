// Lets a rival hit the player when both ride side by side. An angry face warns the player a moment
// before the blow.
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
  float rest = 3;  // seconds between two blows

  void Constructor(StaticDataService& staticData, GameService& game);
  void Initialize(engine::Ref<CarControl> player);

  /// True if the rival would strike as soon as the player is in reach.
  bool IsReady() const;
  /// The kind of the last blow that the rival received. The rival strikes back with the same kind.
  std::optional<AttackTypeId> LastReceivedAttack;

 protected:
  void OnStart() override;
  void OnEnabled() override { ShowAnger(false); }
  void OnDisabled() override { ShowAnger(false); }
  void OnUpdate() override;

 private:
  engine::Vector3 WayToPlayer() const;
  bool IsPlayerNear() const;
  /// True if the player strikes, is locked to a rival, or sways after a blow. Rivals do not strike
  /// during this time.
  bool IsPlayerFighting() const;
  /// False before the start, after one of the two riders has fallen, or after the rival was hit
  /// (FightingTarget then switches this component off). A blow that has already begun then misses.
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
  float _cooldown = 0;      // seconds until the next blow
  double _lastBlow = -100;  // game time
  bool _isAttack = false;
};

}  // namespace game
