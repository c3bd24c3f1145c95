/*
 * Runs the start duel from the held bikes to the moment they go. Initialize() and
 * InitializeTutor() both pass through Begin(), which places the zones and takes hold of the bikes
 * once. The countdown coroutine, or a caller, then ends the duel in StopDragRace(), which reads
 * the needle's zone once and turns it into boost, sound and effects.
 */
#include "duel/drag_race.h"

#include "bike/moto_wheelie.h"
#include "bike/upgrades.h"
#include "duel/drag_race_hint.h"
#include "effects/bike_sound.h"
#include "effects/nitro_visuals.h"
#include "race/race.h"

namespace game {

using engine::Seconds;

bool DragRace::Begin() {
  if (_isInitialized) return false;
  _isInitialized = true;
  playerEngine->Initialize();
  rivalEngine->Initialize();
  Zones.Initialize(_race->level);
  return true;
}

void DragRace::Initialize() {
  if (!Begin()) return;
  if (const auto hint = GetInChildren<DragRaceHint>()) hint->Hide();
  StartWaiter();
}

void DragRace::InitializeTutor() {
  if (Begin()) TimeToStartChanged(-1);
}

void DragRace::StopWaiter() {
  _countdown.Stop();
  TimeToStartChanged(-2);
}

engine::Routine DragRace::Countdown() {
  co_await Seconds(0.5);
  for (int left = secToStart; left > 0; --left) {
    TimeToStartChanged(left);
    co_await Seconds(1);
  }
  // The bikes go before 0 is reported, so IsFinished() is already true for whoever hears GO.
  StopDragRace();
  TimeToStartChanged(0);
  co_await Seconds(1);
  TimeToStartChanged(-1);
}

float DragRace::BoostFactor(ZoneType zone) const {
  switch (zone) {
    case ZoneType::ExcellentZone:
      return excellentNitroBoost;
    case ZoneType::GoodZone:
      return goodNitroBoost;
    case ZoneType::Empty:
      break;
  }
  return badNitroBoost;
}

void DragRace::StopDragRace() {
  // Set before the events below, so a listener that calls back in here returns at once.
  if (_isFinished) return;
  _isFinished = true;
  const ZoneType zone = CurrentZone();
  playerEngine->StopDragRace();
  rivalEngine->StopDragRace();
  _race->start = zone;
  DragRaceStopped(zone);

  const auto player = _race->player;
  if (!player) return;
  const auto control = player->Get<CarControl>();
  // The upgrade adds to the factor: a good start of 1 with a start_push of 0.1 gives 1.1.
  control->StartSpeedBoost(BoostFactor(zone) + control->upgrades->start_push, boostTime);
  player->GetInChildren<BikeSound>()->Launch(zone != ZoneType::Empty);
  if (zone == ZoneType::ExcellentZone) {
    if (const auto wheelie = player->Get<MotoWheelie>()) {
      wheelie->ActivateDragWheelie();
      wheelie->ShowWheelieEffect(boostTime);
    }
    if (const auto lines = player->GetInChildren<NitroWorldSpeedEffect>())
      lines->ExcellentDragRaceEffect(boostTime);
  } else if (zone == ZoneType::Empty && _race->rivals.size() > 1) {
    // After a start outside both zones, a field of several rivals gets the excellent boost. A
    // single rival gets none.
    for (const auto& rival : _race->rivals)
      if (rival) rival->Get<CarControl>()->StartSpeedBoost(excellentNitroBoost, boostTime);
  }
}

}  // namespace game
