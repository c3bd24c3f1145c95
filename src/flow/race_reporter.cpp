#include "flow/race_reporter.h"

#include "bike/moto_jump.h"
#include "bike/nitro.h"
#include "bike/overtake_register.h"
#include "crash/moto_revive.h"
#include "riders/fighting_target.h"

namespace game {

template <class... Values>
void RaceReporter::PassOn(engine::Event<Values...>& happened, const BikeEvent& told) {
  happened.Add(this, [this, &told](Values...) { told(engine::Ref(object)); });
}

/// A rival lacks some of these parts.
void RaceReporter::OnStart() {
  PassOn(Get<MotoDeath>()->Died, _race->Crashed);
  PassOn(Get<MotoRevive>()->Revived, _race->Revived);
  PassOn(Get<Nitro>()->UseNitroStarted, _race->NitroLit);
  PassOn(Get<ImpactAbsorber>()->Received, _race->Bumped);
  if (const auto overtakes = Get<OvertakeRegister>()) PassOn(overtakes->Overtake, _race->Overtaken);
  if (const auto misses = Get<NearMissRegistrar>()) PassOn(misses->NearMissed, _race->NearMissed);
  if (const auto jumps = GetInChildren<MotoJumpCollider>())
    PassOn(jumps->TouchDown, _race->TouchedDown);
  if (const auto target = Get<FightingTarget>()) PassOn(target->KnockedOut, _race->KnockedOut);
}

}  // namespace game
