// Lets a rival hit the player when the two ride side by side. Just before, an angry face warns the
// player.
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
class RivalSpacing;

class RivalFightingBehaviour : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> rival;
  engine::Ref<FightAnimation> animation;
  engine::Ref<PersonageOnGameMotoSpawner> spawner;
  engine::Ref<RivalSpacing> spacing;
  // Time after a blow in which the rival does not come closer to strike, s. If the player stays in
  // reach, the rival strikes again earlier.
  float rest = 3;

  void Constructor(StaticDataService& staticData, GameService& game);
  void Initialize(engine::Ref<CarControl> player);

  /// True if the rival may come closer to strike.
  bool IsReady() const;
  /// How the player last hit this rival. The rival strikes back in the same way.
  std::optional<AttackTypeId> LastReceivedAttack;

 protected:
  void OnStart() override;
  void OnEnabled() override { ShowAnger(false); }
  void OnDisabled() override { ShowAnger(false); }
  void OnUpdate() override;

 private:
  engine::Vector3 OffsetToPlayer() const;
  bool IsPlayerNear() const;
  /// True if the player is striking, locked to a rival, or swaying after a blow. Rivals do not
  /// strike then.
  bool IsPlayerFighting() const;
  /// True if the rival may strike. False before the start, after the player or the rival has
  /// fallen, and while the rival is dizzy from a hit. If this becomes false during a blow, the blow
  /// has no effect.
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
  float _cooldown = 0;      // time until the next blow, s
  double _lastBlow = -100;  // game time of this rival's last blow, s
  bool _isAttack = false;
};

}  // namespace game
