// What follows a bike's death, in this order: the bike topples (EmptyBike), the rider flies off,
// the camera goes with him, the level turns to its death state. Their template lists them in that
// order, after MotoDeath.
#pragma once
#include "bike/moto_death.h"

namespace game {

class Health;
class LevelStateMachine;
class MotoRevive;
class PersonageControl;
class PersonageOnGameMotoSpawner;

/// On every bike.
class PersonageRegDollLauncher : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<MotoDeath> death;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<PersonageOnGameMotoSpawner> spawner;

  /// He is in the air. His `Stoped` tells when he has come to rest.
  engine::Event<engine::Ref<PersonageControl>> Flyled;

 protected:
  void OnStart() override;

 private:
  void Launch() { ThrowRider().Forget(); }
  engine::Task<> ThrowRider();
};

/// On the player's bike: what cameras and the death state listen to.
class CameraAlongRagDoll : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageRegDollLauncher> launcher;

  /// The rider has come to rest: time for the next chance, or the end.
  engine::Event<> Stoped;

 protected:
  void OnStart() override;

 private:
  void Follow(engine::Ref<PersonageControl> rider);
  void RiderStopped() { Stoped(); }
};

/// On the player's bike.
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

/// On rivals: they get up by themselves as soon as their rider lies still.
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
