#include "classic/results/run_results.h"

#include "classic/bikes/car_storage.h"
#include "classic/gates/run_clock.h"
#include "classic/levels/job_manager.h"
#include "classic/purse/archive.h"
#include "classic/purse/run_reward.h"
#include "classic/rescue/patients.h"
#include "classic/results/loose_window_hints.h"
#include "classic/results/reward_window.h"
#include "classic/results/short_runs_win_window.h"
#include "classic/run/run.h"
#include "classic/tourney/tourney_points.h"
#include "content/game_factory.h"
#include "core/game_state_machine.h"
#include "core/load_conductor_service.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "data/window_static_data.h"
#include "finish/end.h"
#include "finish/rival_wins_window.h"
#include "race/timer_service.h"
#include "ui/window_service.h"

namespace classic {

namespace {

std::string_view StatusOf(GameResult result, const PlayedLevel& played) {
  switch (result) {
    case GameResult::Win:
      if (played.IsCampaign() && played.GameType != GameType::Unknown) return "LEVEL {0} CLEARED";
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

}  // namespace

void RunResults::Constructor(Run& run, PlayedLevel& played, RunReward& reward, game::Race& race,
                             game::ITimerService& timer, game::GameFactory& factory,
                             game::IWindowService& windows, game::GameStateMachine& machine,
                             game::ILoadConductorService& conductor, JobManager& jobs,
                             CarStorage& cars, RunClock& clock, Archive& archive) {
  _run = &run;
  _played = &played;
  _reward = &reward;
  _race = &race;
  _timer = &timer;
  _factory = &factory;
  _windows = &windows;
  _machine = &machine;
  _conductor = &conductor;
  _jobs = &jobs;
  _cars = &cars;
  _clock = &clock;
  _archive = &archive;
  run.Ended.Add(this, &RunResults::Ended);
}

int RunResults::Metres() const {
  return static_cast<int>(std::max(0.f, _run->Ridden()));
}

void RunResults::End(GameResult result) {
  _report = MakeReport(result);
  _isFirstWin = result == GameResult::Win && _played->manager == _jobs &&
                !_jobs->WasWon(_played->CurrentJob.number);
}

RunReport RunResults::MakeReport(GameResult result) const {
  const Accident& level = _played->CurrentJob;
  const auto onBoard = GetInChildren<InGamePatientListRenderer>();
  const bool hasLimit = _clock->IsLimited() && !_played->IsEndless();
  return {.number = level.number + 1,
          .isFinish = result == GameResult::Win,
          .sign = result == GameResult::Arrested ? game::Icon::Siren : game::Icon::Flag,
          .seconds = _timer->Value(),
          .allSeconds = hasLimit ? level.TimeOnStart : 0,
          .metres = Metres(),
          .allMetres = _played->IsEndless() ? 0 : static_cast<int>(level.LevelLength),
          .wreckedCars = _run->wreckedCars,
          .damage = _run->damageDealt,
          .patients = onBoard ? onBoard->Patients() : std::vector<Patient>{}};
}

/// Opens a window as a child of the run. It disappears when the run ends or restarts.
engine::Task<engine::Ref<engine::SceneObject>> RunResults::Open(const char* address) {
  return _factory->Create(address, object);
}

engine::Routine RunResults::Show(GameResult result) {
  constexpr float WaitAfterPause = 0.3f;  // wait if the player left from the pause window, s
  co_await engine::Seconds(result == GameResult::Nothing ? WaitAfterPause : wait);
  shade->SetActive(true);
  game::LevelStates::SilenceEngines(*_race);
  Way way = co_await (result == GameResult::RivalWin ? ShowWinner() : ShowRun(result));
  if (way == Way::On && result == GameResult::Win && _played->manager &&
      _played->manager->HasNextStage()) {
    LeadOn(_played->manager->GetLevel());
    co_return;
  }
  if (way == Way::On && _isFirstWin)
    co_await ShowFirstWin();
  else if (way == Way::On && (_reward->Gems() > 0 || _reward->Tickets() > 0))
    way = co_await ShowReward();
  if (way == Way::Others)
    Rematch();
  else if (way == Way::Again)
    _conductor->Reload(game::GuestLevel);
  else
    _machine->Enter<game::GameStates::LoadGarage>(game::GuestLevel);
}

std::string_view RunResults::OtherRivals() const {
  return _played->GameType == GameType::RaceKnockout ? "NEW RIVALS" : "NEW RIVAL";
}

engine::Task<RunResults::Way> RunResults::ShowRun(GameResult result) {
  const auto window = (co_await Open("Classic/ResultWindow"))->Get<ResultWindow>();
  // Sets the status only now. In a heist, it was not known earlier whether another stage follows.
  _report.status = StatusOf(result, *_played);
  _report.gems = _reward->Gems();
  window->Initialize(_report);
  if (!_report.isFinish) {
    window->hint->Say(_run->isRidden ? HintAfter(result, *_played, _cars->HasChoice())
                                     : defeat_hints::NobodyRode());
    // The large button offers another try. In a heist, this continues with the gems left in the
    // safe. If the player has left the run for the menu, the large button leads there.
    window->OfferAgain(_played->IsHeist() ? "CONTINUE" : "RESTART", game::Icon::Restart,
                       result != GameResult::Nothing);
    if (_played->IsHeist()) window->OfferMenu();
    if (_played->IsRace()) window->OfferOthers(OtherRivals());
  }
  Way way = Way::On;
  window->Next.Add(this, [&way, window] {
    way = window->WantsOthers() ? Way::Others : window->WantsAgain() ? Way::Again : Way::On;
  });
  co_await engine::Until([&] { return !window; });
  co_return way;
}

/// Shows the rival who won. The player can restart the same race from this window.
engine::Task<RunResults::Way> RunResults::ShowWinner() {
  const auto window = co_await _windows->OpenWindow(game::WindowTypeId::RivalWin);
  Way way = Way::On;
  window->Get<game::RivalWinsWindow>()->OthersWanted.Add(this, [&way] { way = Way::Others; });
  co_await engine::Until([&] { return !window; });
  co_return way;
}

/// Shows the reward. After a won race, also offers a race against new rivals. After a lost race,
/// the result window has already offered one.
engine::Task<RunResults::Way> RunResults::ShowReward() {
  const auto& earned = _reward->earned;
  const auto window = (co_await Open("Classic/RewardWindow"))->Get<RewardWindow>();
  window->SetRescued(_run->rescued, DistanceReward(_report.metres));
  window->Initialize({{"Distance", earned.distance},
                      {"Gems", earned.gems},
                      {"Overtakes", earned.overtakes},
                      {"Near misses", earned.nearMisses},
                      {"Win", earned.level},
                      {"Not a scratch", earned.perfect}},
                     earned.tickets, Get<TourneyPoints>()->Earned());
  if (_played->IsRace() && _report.isFinish)
    window->OfferAgain(OtherRivals(), game::Icon::Versus, false);
  Way way = Way::On;
  window->Next.Add(this, [&way, window] { way = window->WantsAgain() ? Way::Others : Way::On; });
  co_await engine::Until([&] { return !window; });
  co_return way;
}

/// Returns the rewards for the first win, and the tickets that the player found on the road.
std::vector<WinReward> RunResults::FirstWinRewards() const {
  std::vector<WinReward> rewards = _played->CurrentJob.firstWinRewards;
  const int onRoad = _reward->earned.tickets;
  if (onRoad == 0) return rewards;
  const auto gold = std::ranges::find(rewards, WinRewardKind::Gold, &WinReward::Kind);
  if (gold == rewards.end())
    rewards.push_back({.Kind = WinRewardKind::Gold, .Value = onRoad});
  else
    gold->Value += onRoad;
  return rewards;
}

engine::Task<> RunResults::ShowFirstWin() {
  const Accident& level = _played->CurrentJob;
  const auto window = (co_await Open("Classic/WinWindow"))->Get<UIShortRunsWinWindow>();
  window->SetReward(level.number + 1, _reward->Gems(), _reward->earned.perfect, FirstWinRewards());
  window->Doubled.Add(this, [this] {
    const auto together = _archive->SaveTogether();
    _reward->Double();
    _jobs->Pay(_played->CurrentJob.firstWinRewards);
  });
  co_await engine::Until([&] { return !window; });
}

}  // namespace classic
