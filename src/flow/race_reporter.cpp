/*
 * Forwards the events of one bike's parts to the events of Race, which all bikes share, and adds
 * the bike itself so that listeners can tell who it was.
 */
#include "flow/race_reporter.h"

#include "bike/moto_jump.h"
#include "bike/nitro.h"
#include "bike/overtake_register.h"
#include "crash/moto_revive.h"
#include "rivals/fighting_target.h"

namespace game {

template <class... Values>
void RaceReporter::PassOn(engine::Event<Values...>& happened, const BikeEvent& told) {
  // Keeps only a reference to the event in Race, so Race must outlive this subscription.
  happened.Add(this, [this, &told](Values...) { told(engine::Ref(object)); });
}

void RaceReporter::OnStart() {
  PassOn(death->Died, _race->Crashed);
  PassOn(revive->Revived, _race->Revived);
  PassOn(nitro->UseNitroStarted, _race->NitroLit);
  PassOn(impact->Received, _race->Bumped);
  // PassOn would drop the car, so this event has its own handler.
  overtakes->Overtake.Add(
      this, [this](RaceState::Object car) { _race->Overtaken(engine::Ref(object), car); });
  if (nearMisses) PassOn(nearMisses->NearMissed, _race->NearMissed);
  PassOn(jumps->TouchDown, _race->TouchedDown);
  if (target) PassOn(target->KnockedOut, _race->KnockedOut);
}

}  // namespace game
