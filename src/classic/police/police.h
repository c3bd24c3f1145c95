// The rules for a police rider in traffic. The rider falls back after a hit, brakes when too far
// ahead, and clears the road with the siren. PoliceMind steers the bike by these rules.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {
class CarControl;
class CarEnemy;
class RoadTrafficService;
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class Police : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the police factory
  engine::Ref<game::CarControl> player;
  int aiIndex = 0;  // number among the police bikes, from 0
  bool isAdvanced = false;

  float cutsFrom = 5;     // the rider lets go of the throttle when this far ahead of the player, m
  float brakesFrom = 10;  // the rider brakes when this far ahead of the player, m
  float blocksFor = 3;    // the rider drops back after this time in front of the player, s

  void Constructor(game::legacy::FirebaseParameters& parameters, game::RoadTrafficService& traffic,
                   game::Race& race);

  /// Starts the chase. Cars nearby make way.
  void TakeOff();
  void ForceBraking(float seconds);
  /// Makes the cars just ahead pull over.
  void ScareSignal();

  bool DisableThrottle() const;
  bool ForcedBrakes();
  bool Brakes() const;
  bool HoldsBack() const { return _phase == Phase::HoldsBack; }
  /// Returns how fast this rider may be. 1 is as fast as the player.
  float PoliceBoost() const { return _boost; }

  void OnCollisionEnter(const engine::Collision& collision) override;
  void OnCollisionStay(const engine::Collision& collision) override;

 protected:
  void OnUpdate() override;

 private:
  enum class Phase { Rides, HoldsBack, ComesBack };

  bool IsPlayer(const engine::Collision& collision) const;
  float AheadOfPlayer() const;
  bool StartsOff() const;
  void HoldBack();
  void DropBack();
  void Scare(float from, float to, float delayPerMetre);
  engine::Routine MakeWay(engine::Ref<game::CarEnemy> car, float delay);

  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::RoadTrafficService* _traffic = nullptr;
  game::Race* _race = nullptr;

  double _startupTime = -1e9;  // game time at the start of the chase, s
  double _brakesUntil = -1;
  double _phaseEnds = -1;
  Phase _phase = Phase::Rides;
  float _boost = 1;
  float _collisionTime = 0;  // time for which the rider has touched the player, s
  float _blockTime = 0;      // time that the rider has spent in front of the player, s
  int _blows = 0;
};

}  // namespace classic
