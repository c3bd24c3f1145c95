/*
 * Listens to the race and keeps its figures in the analytics data of PersistenceProgressService,
 * where SendAnalyticService reads them when a level ends. Began clears the figures, and the other
 * handlers then fill them in until the next race begins.
 */
#include "ads_analytics/race_counters.h"

#include "race/timer_service.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"

namespace game {

void RaceCounters::Initialize() {
  _race.Began.Add(this, &RaceCounters::Began);
  _race.Started.Add(this, &RaceCounters::Started);
  _race.NitroLit.Add(this, &RaceCounters::NitroLit);
  _race.Bumped.Add(this, &RaceCounters::Bumped);
  _race.Crashed.Add(this, &RaceCounters::Crashed);
  _race.Revived.Add(this, &RaceCounters::Revived);
  _race.RivalArrived.Add(this, &RaceCounters::RivalArrived);
}

void RaceCounters::Began() {
  auto& counters = _progress.Analytics();
  counters.ContinueCountOnCurrentLevel = 0;
  counters.NitroActivationCount = 0;
  counters.CollisionsCount = 0;
  counters.FirstRivalFinishTime = 0;
  counters.HasBoostOnDragRace = false;
  // A crash at the end of the last race would otherwise make the first time the player is put back
  // on the road count as a revive.
  _isDown = false;
}

void RaceCounters::Started(bool isExcellent) {
  _progress.Analytics().HasBoostOnDragRace = isExcellent;
}
void RaceCounters::NitroLit(Bike bike) {
  if (bike == _race.player) ++_progress.Analytics().NitroActivationCount;
}
void RaceCounters::Bumped(Bike) {
  ++_progress.Analytics().CollisionsCount;
}
void RaceCounters::Crashed(Bike bike) {
  if (bike == _race.player) _isDown = true;
}
void RaceCounters::Revived(Bike bike) {
  if (bike == _race.player && std::exchange(_isDown, false))
    ++_progress.Analytics().ContinueCountOnCurrentLevel;
}
void RaceCounters::RivalArrived(Bike) {
  float& first = _progress.Analytics().FirstRivalFinishTime;
  // Zero means that no rival has finished yet, so later arrivals change nothing: rivals at 40.5 s
  // and 42 s leave 40.5.
  if (first == 0) first = static_cast<float>(_clock.Value());
}

}  // namespace game
