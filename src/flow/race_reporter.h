// Reports the events of a bike to Race. Part of every bike in a race.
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
  engine::Ref<NearMissRegistrar> nearMisses;  // only set on the player's bike
  engine::Ref<FightingTarget> target;         // only set on rivals, and only in races with fights

  void Constructor(Race& race) { _race = &race; }

 protected:
  void OnStart() override;

 private:
  using BikeEvent = engine::Event<engine::Ref<engine::SceneObject>>;
  /// Passes an event of this bike on to Race. Whenever `happened` is reported, reports `told`, too.
  template <class... Values>
  void PassOn(engine::Event<Values...>& happened, const BikeEvent& told);

  Race* _race = nullptr;
};

}  // namespace game
