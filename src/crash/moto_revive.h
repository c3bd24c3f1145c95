// Brings a bike back after a crash or a fall: on the road, standing, with a new rider.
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
  engine::Ref<SafeReturn> safeReturn;  // the player's

  /// The bike is on the road inside the call; done when somebody rides it again.
  engine::Task<> Revive();

  /// A new one sits there and may ride.
  engine::Event<> Revived;

 private:
  void MoveToRoad();
  void RollbackOdometer();
};

}  // namespace game
