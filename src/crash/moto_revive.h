// Puts a bike back on the road after a crash or a fall, upright and with its rider.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class MotoDeath;
class MotoRespawn;
class Odometr;
class PersonageOnGameMotoSpawner;
class SafeReturn;
class SteerTargetSetter;

class MotoRevive : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<engine::RigidBody> body;
  engine::Ref<MotoDeath> death;
  engine::Ref<MotoRespawn> respawn;
  engine::Ref<Odometr> odometer;
  engine::Ref<SteerTargetSetter> steerTarget;
  engine::Ref<PersonageOnGameMotoSpawner> spawner;
  engine::Ref<SafeReturn> safeReturn;  // only set on the player's bike

  /// Puts the bike on the road at once. The task ends when the rider sits on it again.
  engine::Task<> Revive();

  /// Reported when the rider sits on the bike again and may ride.
  engine::Event<> Revived;

 private:
  void MoveToRoad();
  void RollbackOdometer();
};

}  // namespace game
