// Small components that start everything that follows a crash: the rider flies off and comes to
// rest, and the level enters its death state. EmptyBike makes the bike fall over. The template adds
// these components in this order, after MotoDeath.
#pragma once
#include "bike/moto_death.h"

namespace game {

class Health;
class LevelStateMachine;
class MotoRevive;
class PersonageControl;
class PersonageOnGameMotoSpawner;

/// Throws the rider off when the bike crashes. Every bike has this component.
class PersonageRegDollLauncher : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<MotoDeath> death;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<PersonageOnGameMotoSpawner> spawner;

  /// Reported when the rider has been thrown off. Passes the rider. The rider's own event `Stoped`
  /// tells when the rider lies still.
  engine::Event<engine::Ref<PersonageControl>> Flyled;

 protected:
  void OnStart() override;

 private:
  void Launch() { ThrowRider().Forget(); }
  engine::Task<> ThrowRider();
};

/// Reports when the player's rider lies still after a crash. Only the player's bike has this
/// component.
class CameraAlongRagDoll : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageRegDollLauncher> launcher;

  /// Reported when the rider lies still. Now the level can revive the player or end the race.
  engine::Event<> Stoped;

 protected:
  void OnStart() override;

 private:
  void Follow(engine::Ref<PersonageControl> rider);
  void RiderStopped() { Stoped(); }
};

/// Switches the level to its death state when the player crashes. Only the player's bike has this
/// component.
class EndLevelStateOnDeath : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<MotoDeath> death;

  void Constructor(LevelStateMachine& levelStateMachine) { _machine = &levelStateMachine; }

 protected:
  void OnStart() override;

 private:
  void EnterDeath();

  LevelStateMachine* _machine = nullptr;
};

/// Puts a rival back on the bike as soon as the thrown rider lies still.
class OpponentAutoRevive : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageRegDollLauncher> launcher;
  engine::Ref<MotoRevive> revive;
  engine::Ref<Health> health;

 protected:
  void OnStart() override;

 private:
  void Wait(engine::Ref<PersonageControl> rider);
  void Revive();
};

}  // namespace game
