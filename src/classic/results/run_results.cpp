/*
 * Turns the end of a run into a report and a chain of windows, then decides where the player goes
 * next. The run's Ended event fills `_report` first and then starts Show, which waits, silences
 * the vehicles and opens one window after another. The functions that open a window suspend until
 * it is gone, and those with a choice return it as a Way. Show maps the last Way to the next heist
 * stage, a rematch, a reload or the garage.
 */
#include "classic/results/run_results.h"

#include "classic/bikes/car_storage.h"
#include "classic/gates/run_clock.h"
#include "classic/levels/level_manager.h"
#include "classic/police/siren.h"
#include "classic/rescue/patients.h"
#include "classic/results/loose_window_hints.h"
#include "classic/results/result_window.h"
#include "classic/results/reward_window.h"
#include "classic/results/short_runs_win_window.h"
#include "classic/run/run.h"
#include "classic/tourney/tourney_points.h"
#include "content/game_factory.h"
#include "core/game_state_machine.h"
#include "core/i_load_conductor_service.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "data/window_static_data.h"
#include "effects/bike_sound.h"
#include "finish/end.h"
#include "finish/rival_wins_window.h"
#include "race/timer_service.h"
#include "ui/window_service.h"

namespace classic {

namespace {

std::string_view StatusOf(GameResult result, const PlayedLevel& played) {
  switch (result) {
    case GameResult::Win:
      // The {0} stays in the text; the report carries the number for it separately.
      if (played.IsCampaign() && played.GameType != GameType::Unknown) return "LEVEL {0} CLEARED";
      // The last stage of a heist has no next one, so it falls through to "WELL DONE". A heist
      // must have a manager, because it is used here without a check.
      if (played.IsHeist() && played.manager->HasNextStage()) return "STAGE {0} CLEARED";
      return played.IsRace() ? "YOU WON" : "WELL DONE";
    case GameResult::Timeout:
      return "TIME'S UP";
    case GameResult::Arrested:
      return "ARRESTED";
    case GameResult::RivalWin:
      return "RACE LOST";
    case GameResult::Nothing:
      return "RIDE OVER";
    case GameResult::KnockSecondPlace:
      return "2ND PLACE";
    case GameResult::KnockThirdPlace:
      return "3RD PLACE";
    case GameResult::KnockFourthPlace:
      return "4TH PLACE";
    default:
      return "WRECKED";
  }
}

bool IsKnockedOut(GameResult result) {
  return result == GameResult::KnockSecondPlace || result == GameResult::KnockThirdPlace ||
         result == GameResult::KnockFourthPlace;
}

void SilencePolice(const Run& run) {
  for (const auto& vehicle : run.police) {
    // The list can hold empty entries. The siren and the engine sound are looked up separately,
    // since a vehicle may lack either.
    if (!vehicle) continue;
    if (const auto siren = vehicle->GetInChildren<Siren>()) siren->SetHowls(false);
    if (const auto engine = vehicle->GetInChildren<game::BikeSound>())
      engine->DisableEngineVolume();
  }
}

}  // namespace

void RunResults::Constructor(Run& run, PlayedLevel& played, RunReward& reward, game::Race& race,
                             game::TimerService& timer, game::GameFactory& factory,
                             game::IWindowService& windows, game::GameStateMachine& machine,
                             game::ILoadConductorService& conductor, CarStorage& cars,
                             RunClock& clock) {
  _run = &run;
  _played = &played;
  _reward = &reward;
  _race = &race;
  _timer = &timer;
  _factory = &factory;
  _windows = &windows;
  _machine = &machine;
  _conductor = &conductor;
  _cars = &cars;
  _clock = &clock;
  run.Ended.Add(this, &RunResults::Ended);
}

void RunResults::Ended(GameResult result) {
  // The report must be complete before Show starts, because the windows take their content from
  // it.
  _report = MakeReport(result);
  _showing = Show(result);
}

RunReport RunResults::MakeReport(GameResult result) const {
  const Accident& level = _played->CurrentJob;
  // The patient list is optional; without one, the report gets no patients.
  const auto onBoard = GetInChildren<InGamePatientListRenderer>();
  const bool isWon = result == GameResult::Win;
  std::string_view hint;
  // A win has no hint. If nobody rode, the result alone would say little, so a separate hint
  // replaces the one chosen by HintAfter.
  if (!isWon)
    hint = _run->isRidden ? HintAfter(result, *_played, _cars->HasChoice())
                          : defeat_hints::NobodyRode();
  // The job number counts from 0, so job 4 is shown as level 5. Endless runs get 0 for the time
  // limit and the length, which the report defines as having none. The ridden distance is cut to
  // whole metres and never negative: 812.9 becomes 812, and -3 becomes 0.
  return {.status = StatusOf(result, *_played),
          .number = level.number + 1,
          .isFinish = isWon,
          .sign = result == GameResult::Arrested ? game::Icon::Siren : game::Icon::Flag,
          .hint = hint,
          .seconds = _timer->Value(),
          .allSeconds = _played->IsEndless() ? 0 : engine::RoundToInt(_clock->given),
          .metres = static_cast<int>(std::max(0.f, _run->Ridden())),
          .allMetres = _played->IsEndless() ? 0 : static_cast<int>(level.LevelLength),
          .wreckedCars = _run->wreckedCars,
          .damage = _run->damageDealt,
          .patients = onBoard ? onBoard->Patients() : std::vector<Patient>{},
          .rescued = _run->rescued,
          .earned = _reward->earned,
          .opensLevel = std::ranges::count(level.firstWinRewards, WinRewardKind::NewJob,
                                           &WinReward::Kind) > 0,
          .tourneyPoints = Get<TourneyPoints>()->Earned()};
}

/// Opens a window as a child of the run. The window disappears when the menu or another run begins.
engine::Task<engine::Ref<engine::SceneObject>> RunResults::Open(const char* address) {
  return _factory->Create(address, object);
}

engine::Routine RunResults::Show(GameResult result) {
  // If the player left the run from the pause window, the first window opens after this time, s.
  constexpr float WaitAfterPause = 0.3f;
  // The sign covers just the wait: it is taken away again before the first window opens.
  knockedOut.SetBool("Shown", IsKnockedOut(result));
  co_await engine::Seconds(result == GameResult::Nothing ? WaitAfterPause : wait);
  knockedOut.SetBool("Shown", false);
  shade->SetActive(true);
  shadeMotion.Play("Dark");
  game::LevelStates::SilenceEngines(*_race);
  SilencePolice(*_run);
  // If a rival won, his window takes the place of the result window.
  Way way = co_await (result == GameResult::RivalWin ? ShowWinner() : ShowRun(result));
  // Between two stages of a heist, no reward window opens. The routine ends here, so neither a
  // reload nor the garage can follow. The manager is checked first, because other runs may have
  // none.
  if (way == Way::On && result == GameResult::Win && _played->manager &&
      _played->manager->HasNextStage()) {
    LeadOn(_played->manager->GetLevel());
    co_return;
  }
  // A first win has its own window in place of the reward window. If the player chose a restart or
  // other rivals, both are skipped; the reward is already paid, so nothing is lost. A run without
  // gems and tickets goes straight on as well.
  if (way == Way::On && _report.earned.firstWin > 0)
    co_await ShowFirstWin();
  else if (way == Way::On && (_report.earned.Gems() > 0 || _report.earned.tickets > 0))
    way = co_await ShowReward();
  // A rematch is left to the listeners of the event, while a restart reloads the level and
  // everything else leads to the garage.
  if (way == Way::Others)
    Rematch();
  else if (way == Way::Again)
    _conductor->Reload(game::GuestLevel);
  else
    _machine->Enter<game::GameStates::LoadGarage>(game::GuestLevel);
}

std::string_view RunResults::OtherRivals() const {
  // A knockout is ridden against several rivals, hence the plural.
  return _played->GameType == GameType::RaceKnockout ? "NEW RIVALS" : "NEW RIVAL";
}

engine::Task<RunResults::Way> RunResults::ShowRun(GameResult result) {
  const auto window = (co_await Open("Classic/ResultWindow"))->Get<ResultWindow>();
  window->Initialize(_report);
  if (!_report.isFinish) {
    // The large button offers another try. In a heist, this continues with the gems left in the
    // safe. If the player has left the run for the menu, the large button leads there.
    window->OfferAgain(_played->IsHeist() ? "CONTINUE" : "RESTART", game::Icon::Restart,
                       result != GameResult::Nothing);
    // The large button is taken by CONTINUE, so the way to the menu needs a button of its own.
    if (_played->IsHeist()) window->OfferMenu();
    if (_played->IsRace()) window->OfferOthers(OtherRivals());
  }
  Way way = Way::On;
  // The handler writes to a local variable of this coroutine. That works because the coroutine
  // stays suspended below until the window is gone. If the window disappears without sending Next,
  // the way stays On.
  window->Next.Add(this, [&way, window] {
    // Other rivals are tested first, so that choice wins if the window reports both.
    way = window->WantsOthers() ? Way::Others : window->WantsAgain() ? Way::Again : Way::On;
  });
  co_await engine::Until([&] { return !window; });
  co_return way;
}

/// Shows the rival who won. The player can restart the same race from this window.
engine::Task<RunResults::Way> RunResults::ShowWinner() {
  const auto window = co_await _windows->OpenWindow(game::WindowTypeId::RivalWin);
  Way way = Way::On;
  // Without this event the way stays On, and Show goes on to the reward or the garage.
  window->Get<game::RivalWinsWindow>()->OthersWanted.Add(this, [&way] { way = Way::Others; });
  co_await engine::Until([&] { return !window; });
  co_return way;
}

/// Shows the reward. After a won race, also offers a race against new rivals. After a lost race,
/// the result window has already offered one.
engine::Task<RunResults::Way> RunResults::ShowReward() {
  const auto window = (co_await Open("Classic/RewardWindow"))->Get<RewardWindow>();
  window->Initialize(_report);
  if (_played->IsRace() && _report.isFinish)
    window->OfferAgain(OtherRivals(), game::Icon::Versus, false);
  Way way = Way::On;
  // The button for another try was given the text for new rivals above, so here WantsAgain means
  // Others. In ShowRun it means a restart of the same level.
  window->Next.Add(this, [&way, window] { way = window->WantsAgain() ? Way::Others : Way::On; });
  co_await engine::Until([&] { return !window; });
  co_return way;
}

// Returns no Way, because this window's choice is not read: Show keeps On and continues to the
// garage.
engine::Task<> RunResults::ShowFirstWin() {
  const auto window = (co_await Open("Classic/WinWindow"))->Get<UIShortRunsWinWindow>();
  window->Initialize(_report);
  co_await engine::Until([&] { return !window; });
}

}  // namespace classic
