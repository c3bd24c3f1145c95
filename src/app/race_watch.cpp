/*
 * Turns race events and readings of the player's bike into running totals in the report:
 * Constructor subscribes to the race, and OnUpdate adds up the rest.
 */
#include "app/race_watch.h"

#include <algorithm>

#include "bike/car_control.h"
#include "bike/odometer.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace app {

void RaceWatch::Constructor(game::Race& race, game::PersistenceProgressService& progress,
                            RunReport& report) {
  _race = &race;
  _progress = &progress;
  _report = &report.values;
  Count(race.Crashed, _report->crashes);
  Count(race.Revived, _report->revives);
  Count(race.Overtaken, _report->overtakes);
  race.Ended.Add(this, &RaceWatch::Ended);
}

template <class... Others>
void RaceWatch::Count(engine::Event<Bike, Others...>& happened, int& count) {
  // Holds `count` by reference, so the report must outlive this handler. Other bikes add 0.
  happened.Add(this, [this, &count](Bike bike, Others...) { count += bike == _race->player; });
}

void RaceWatch::Ended() {
  // After a lost race, the report keeps the place from an earlier race, or 0.
  if (_race->result != game::RaceResult::Lost) _report->place = _race->place;
}

void RaceWatch::Meet(engine::SceneObject& player) {
  _player = player;
  _control = player.Get<game::CarControl>();
  _odometer = player.Get<game::Odometr>();
  // Distances on different bikes must not be subtracted from each other.
  _passed = 0;
}

void RaceWatch::OnUpdate() {
  if (!_race->player) return;
  if (_race->player != _player) Meet(*_race->player);
  // After a revive, the odometer shows less than before. The distance that was already ridden still
  // counts.
  _report->distance += std::max(0.f, _odometer->Distance - _passed);
  // Follows the odometer down too: after a fall from 500 to 480, a reading of 490 adds 10.
  _passed = _odometer->Distance;
  _report->topSpeed = std::max<double>(_report->topSpeed, _control->speed);
  _report->money = _progress->Player().Progress.Money;
}

}  // namespace app
