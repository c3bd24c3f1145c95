// How a police rider takes what happens on the road: he holds back after a blow, lets go of who
// pushes him along, brakes when he has come too far ahead, and clears the road with his siren.
// PoliceMind asks him.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {
class CarControl;
class CarEnemy;
class IRoadTraffic;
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
  int aiIndex = 0;  // among the police
  bool isAdvanced = false;

  // --- how far ahead of the player, m
  float cutsFrom = 5, brakesFrom = 10;
  float blocksFor = 3;  // s: then he drops back and comes again

  void Constructor(game::legacy::FirebaseParameters& parameters, game::IRoadTraffic& traffic,
                   game::Race& race);

  /// He has waited; now the chase begins. Cars near him make way.
  void TakeOff();
  void ForceBraking(float seconds);
  /// Cars just ahead of him pull over.
  void ScareSignal();

  bool DisableThrottle() const;
  bool ForcedBrakes();
  bool Brakes() const;
  bool HoldsBack() const { return _phase == Phase::HoldsBack; }
  /// How much faster than the player he may be.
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
  game::IRoadTraffic* _traffic = nullptr;
  game::Race* _race = nullptr;

  double _startupTime = -1e9;  // game times
  double _brakesUntil = -1;
  double _phaseEnds = -1;
  Phase _phase = Phase::Rides;
  float _boost = 1;
  float _collisionTime = 0;  // s in touch with the player
  float _blockTime = 0;      // s that he has been before the player's wheel
  int _blows = 0;
};

}  // namespace classic
