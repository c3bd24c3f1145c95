// On every bike of a race: passes on to the Race what its parts tell of it.
#pragma once
#include "engine/scene/scene.h"
#include "race/race.h"

namespace game {

class FightingTarget;
class ImpactAbsorber;
class MotoDeath;
class MotoJumpCollider;
class MotoRevive;
class NearMissRegistrar;
class Nitro;
class OvertakeRegister;

class RaceReporter : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<MotoDeath> death;
  engine::Ref<MotoRevive> revive;
  engine::Ref<Nitro> nitro;
  engine::Ref<ImpactAbsorber> impact;
  engine::Ref<OvertakeRegister> overtakes;
  engine::Ref<MotoJumpCollider> jumps;
  engine::Ref<NearMissRegistrar> nearMisses;  // the player's bike alone has it,
  engine::Ref<FightingTarget> target;         // and this a rival's, where riders fight

  void Constructor(Race& race) { _race = &race; }

 protected:
  void OnStart() override;

 private:
  using BikeEvent = engine::Event<engine::Ref<engine::SceneObject>>;
  /// `happened` to this bike is `told` of it.
  template <class... Values>
  void PassOn(engine::Event<Values...>& happened, const BikeEvent& told);

  Race* _race = nullptr;
};

}  // namespace game
