/*
 * Collects what happens during a run and turns it into analytics events and log lines. Begin
 * counts the try, sends the start events and subscribes to the race, the run and the player's
 * collisions; these handlers then gather revives, spent tickets and the last thing touched. The
 * end is reported in two steps: End tells the publisher the outcome and logs the details of a run
 * that was not won, while Ended sends the events that need the paid reward.
 */
#include "classic/results/run_journal.h"

#include <fmt/format.h>

#include <algorithm>

#include "ads_analytics/send_analytic_service.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "bike/touch_observers.h"
#include "classic/bikes/car_storage.h"
#include "classic/gates/run_clock.h"
#include "classic/heist/heist_manager.h"
#include "classic/journal/session_keeper.h"
#include "classic/levels/played_level.h"
#include "classic/police/police_mind.h"
#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "classic/purse/run_reward.h"
#include "classic/run/run.h"
#include "engine/log.h"
#include "race/race.h"
#include "road/layers.h"
#include "traffic/car_enemy.h"
#include "traffic/car_enemy_spawner.h"

namespace classic {

using journal::Send;

void RunJournal::Constructor(Run& run, PlayedLevel& played, RunReward& reward, CarStorage& cars,
                             HeistManager& heist, game::Race& race, Archive& archive,
                             const RunClock& clock, PlayerStats& stats,
                             game::SendAnalyticService& publisher) {
  _run = &run;
  _played = &played;
  _reward = &reward;
  _cars = &cars;
  _heist = &heist;
  _race = &race;
  _archive = &archive;
  _clock = &clock;
  _stats = &stats;
  _publisher = &publisher;
}

std::string RunJournal::BikeName() const {
  return std::string(engine::NameOf(_cars->Ridden().Type));
}
float RunJournal::TimeLeft() const {
  // The clock's timer can drop below zero, which is reported as no time left.
  return std::max(0.f, _clock->Timer);
}
int RunJournal::Metres() const {
  return static_cast<int>(std::max(0.f, _run->Ridden()));
}

int RunJournal::GelLevelUniqleID(const PlayedLevel& played) {
  // The job number counts from 0, so job 4 gives 5, 1005 in a race or 2005 in Cyber. A race is
  // tested first and wins if both apply. The ranges stay apart only while job numbers are below
  // 1000: job 1000 would give 1001, the number of the first race.
  const int first = played.IsRace() ? 1001 : played.IsCyber() ? 2001 : 1;
  return first + played.CurrentJob.number;
}

void RunJournal::UpdatePlayCount() {
  const int level = _played->manager ? _played->CurrentJob.number : -1;
  // Job 3 in a race is counted under "level3countPlayedRace". Without a manager the level is -1,
  // so such runs share one count per mode. The key is also the name in the archive: if its format
  // changes, counting starts again.
  const std::string key =
      fmt::format("level{}countPlayed{}{}", level, _played->IsRace() ? "Race" : "",
                  _played->IsCyber() ? "Cyber" : "");
  _tries = _archive->GetInt(key) + 1;
  _archive->SetInt(key, _tries);
}

void RunJournal::Begin() {
  UpdatePlayCount();
  // Kept for Ended, so that the finish event names the stage that was ridden even if the heist has
  // moved on by then.
  _stage = _heist->CurrentStage;
  Send(journal::BeginLevelEvent(BikeName()));
  Send(journal::StartLevelTypeEvent(_played->IsHeist()
                                        ? fmt::format("heist_stage_{}", _stage)
                                        : std::string(engine::NameOf(_played->CurrentJob.Type))));
  if (_played->IsRace()) Send(journal::RaceStartEvent(engine::NameOf(_played->GameType)));
  // A heist counts as started at its first stage only; later stages send just their level type,
  // such as "heist_stage_2".
  if (_played->IsHeist() && _stage == 0) Send(journal::HeistStartedEvent());
  if (_played->IsEndless()) Send(journal::EndlessStartedEvent(BikeName()));

  // Begin does not reset the counters or remove handlers, so it must run once per journal. A
  // second call would count revives and tickets twice.
  _race->Crashed.Add(this, &RunJournal::Fell);
  _race->Revived.Add(this, &RunJournal::Revived);
  _run->Ended.Add(this, &RunJournal::Ended);
  _stats->TicketRemove.Add(this, [this](int tickets) { _tickets += tickets; });
  auto touches = _race->player->Get<game::CollisionObserver>();
  if (!touches) touches = _race->player->Add<game::CollisionObserver>();
  touches->ColliderEnter.Add(this, &RunJournal::Touched);
}

/// Remembers the name of the car or bike that the player hit. Ignores the road, because a rider who
/// is thrown off always lands there.
void RunJournal::Touched(const engine::Collision& collision) {
  if (collision.object.layer == game::Layer::Level) return;
  // The collider may belong to a part of a vehicle, so the search goes up through the parents.
  // Police is tested first, which decides the prefix for a vehicle that has both components.
  if (const auto police = collision.object.GetInParents<PoliceMind>())
    _lastTouched = "Police " + police->object.name;
  else if (const auto car = collision.object.GetInParents<game::CarEnemy>())
    _lastTouched = "Enemy " + car->object.name;
  else
    _lastTouched = collision.object.name;
}
void RunJournal::Fell(Object bike) {
  // The race also reports crashes of other bikes, which must not count as deaths of the player.
  if (bike == _race->player && _played->IsHeist()) _heist->Analytic.AddDeath();
}
void RunJournal::Revived(Object bike) {
  if (bike != _race->player) return;
  // Raised before the event is sent, so the first revive has number 1.
  ++_revives;
  if (_played->IsEndless())
    Send(journal::EndlessReviveEvent(
        {.number = _revives, .score = Metres(), .carName = BikeName(), .timeLeft = TimeLeft()}));
}

/// Reports how the run ended. Does nothing if the player has fallen or left for the menu, because
/// other code reports that.
void RunJournal::TellPublisher(GameResult result) const {
  const auto& bike = *_race->player;
  if (result == GameResult::Nothing || bike.Get<game::MotoDeath>()->IsDied()) return;
  // The publisher knows only two outcomes here, so a timeout or an arrest is sent as Lose.
  _publisher->FinishLevel(
      result == GameResult::Win ? game::GameResult::Win : game::GameResult::Lose,
      bike.Get<game::Odometr>()->Distance, _race->place);
}

void RunJournal::End(GameResult result) {
  TellPublisher(result);
  if (result == GameResult::Win) return;
  // Leaving for the menu is not a death in a heist, but it is still logged as a failure below.
  if (_played->IsHeist() && result != GameResult::Nothing) Send(journal::HeistDeath(_lastTouched));
  ReportFailure();
}

/// Sends the analytics that contain the reward, which is already paid at this point.
void RunJournal::Ended(GameResult result) {
  if (_played->IsEndless())
    Send(journal::EndlessEndEvent({.score = Metres(),
                                   .carName = BikeName(),
                                   .timeLeft = TimeLeft(),
                                   .reviveAmount = _revives,
                                   .earned = _reward->Gems(),
                                   .ticketsSpent = _tickets}));
  // Only a win in the last stage finishes the heist. With three stages, stage 1 gives 1 + 1 < 3
  // and returns, while stage 2 gives 3 < 3 and goes on.
  if (!_played->IsHeist() || result != GameResult::Win || _stage + 1 < _heist->TotalStage()) return;
  const HeistAnalytic& way = _heist->Analytic;
  Send(journal::HeistFinishEvent({.stage = _stage,
                                  .death = way.StageDeath,
                                  .totalDeath = way.TotalDeath,
                                  .playedSecond = int(engine::Time::Now() - way.StartTime),
                                  .loot = _reward->Gems(),
                                  .adsCount = way.Ads}));
}

void RunJournal::ReportFailure() const {
  const engine::Vector3 place = _race->player->transform.Position();
  engine::log::Info("Analytics: progress-{} level-{} status-Fail timer-0", _tries,
                    GelLevelUniqleID(*_played));
  if (const auto session = world.Find<CrashlyticsAutoKeySetter>())
    engine::log::Info("session {}", session->Keys());
  engine::log::Info("traveled {}", Metres());
  engine::log::Info("last_damage {}", _race->player->Get<game::Health>()->LastDamage());
  engine::log::Info("position {:.1f} {:.1f}", place.x, place.y);
  const CarProps& car = _cars->Ridden();
  engine::log::Info("car {}: speed {}, handling {}, armor {}", BikeName(),
                    _cars->Level(car, CarParametr::Speed), _cars->Level(car, CarParametr::Handling),
                    _cars->Level(car, CarParametr::Armor));
  ReportCarsAround(place);
}

/// Reports the cars and bikes that are nearest to the player.
void RunJournal::ReportCarsAround(engine::Vector3 place) const {
  constexpr int ReportedCars = 3;
  std::vector<const engine::SceneObject*> around;
  for (const auto* bikes : {&_race->rivals, &_run->police})
    for (const Object& bike : *bikes)
      if (bike) around.push_back(bike.Get());
  if (_race->traffic)
    for (const auto& car : _race->traffic->Get<game::CarEnemySpawner>()->ActiveUnits())
      around.push_back(&car->object);
  // Takes the nearest vehicle out of the list up to three times, and stops early if fewer are
  // around.
  for (int i = 0; i < ReportedCars && !around.empty(); ++i) {
    const auto nearest = std::ranges::min_element(around, {}, [&](const engine::SceneObject* it) {
      return engine::Distance(it->transform.Position(), place);
    });
    // The offset is seen from the player: with the player at x 1, z 100 and a car at x 3, z 112,
    // the log says "2.0 12.0".
    const engine::Vector3 away = (*nearest)->transform.Position() - place;
    engine::log::Info("closest_car {} {:.1f} {:.1f}", (*nearest)->name, away.x, away.z);
    // Erasing invalidates `nearest`, so the name and position have to be read before this.
    around.erase(nearest);
  }
}

}  // namespace classic
