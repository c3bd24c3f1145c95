#include "finish/finish.h"

#include <algorithm>

#include "bike/moto_death.h"
#include "content/game_factory.h"
#include "core/game_state_machine.h"
#include "finish/end.h"
#include "finish/end_game_window.h"
#include "finish/lose_game_window.h"
#include "hud/racer_info.h"
#include "money/race_reward_service.h"
#include "race/timer_service.h"
#include "save/analytics_data.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/window_service.h"

namespace game {

void Finish::Constructor(LevelStateMachine& machine, IGameFactory& factory,
                         IPersistenceProgressService& progress, ITimerService& timer,
                         IRaceRewardService& reward, RaceResults& results,
                         IWindowService& windows) {
  _machine = &machine;
  _factory = &factory;
  _progress = &progress;
  _timer = &timer;
  _reward = &reward;
  _results = &results;
  _windows = &windows;
}

/// The player is asked first: whoever crosses the line beside him comes second.
void Finish::OnUpdate() {
  if (_reward->RaceFinished() || !_factory->Player) return;
  if (HasPlayerArrived()) return PlayerArrived();
  SeeRivals();
  if (!HasRivalWon()) return;
  if (_canLose)
    Lose();
  else
    _wasSoftLose = true;
}

bool Finish::HasPassed(const engine::SceneObject& bike) const {
  return bike.transform.Position().z >= transform.Position().z;
}

/// An empty bike that slides through the gate wins nothing.
bool Finish::HasPlayerArrived() const {
  const auto& player = *_factory->Player;
  return HasPassed(player) && !player.Get<MotoDeath>()->IsDied();
}

void Finish::SeeRivals() {
  for (const auto& rival : _factory->Rivals) {
    if (!rival || !HasPassed(*rival)) continue;
    if (std::ranges::count(_arrivedRivals, rival.GetHandle()) > 0) continue;
    if (_arrivedRivals.empty())
      _progress->Analytics().FirstRivalFinishTime = static_cast<float>(_timer->Value());
    _arrivedRivals.push_back(rival.GetHandle());
  }
}

/// While the first of them lies on the road, nobody has won.
bool Finish::HasRivalWon() const {
  if (_arrivedRivals.empty()) return false;
  const auto first = _factory->Rivals.empty() ? nullptr : _factory->Rivals.front();
  return !first || !first->Get<MotoDeath>()->IsDied();
}

void Finish::PlayerArrived() {
  constexpr int CupsForWin = 1;
  auto& progress = _progress->Player().Progress;
  progress.HaveLevelIntroduseToShow = true;
  IsFinished();
  const bool isWon = !_wasSoftLose;
  if (isWon && PlayerPlace() == 1 && _results->GivesCups()) _reward->AddCups(CupsForWin);
  EndRace();
  const auto reports = isWon ? _results->Won(PlayerPlace(), _isResultRecorded)
                             : _results->LostByANose(PlayerPlace(), _isResultRecorded);
  ShowEndGameWindow(reports).Forget();
}

void Finish::Lose() {
  EndRace();
  _results->Lost(_isResultRecorded);
  _reward->CleanUp();
  ShowLoseWindow().Forget();
}

void Finish::EndRace() {
  _reward->FinishRace();
  _machine->Enter<LevelStates::End>(PlayerPlace());
}

engine::Task<> Finish::ShowLoseWindow() {
  co_await engine::Seconds(defeatTime);
  const auto window = co_await _windows->OpenWindow(WindowTypeId::LooseGame);
  for (const auto& rival : _factory->Rivals)
    if (rival && rival.GetHandle() == _arrivedRivals.front())
      if (const auto winner = rival->GetInChildren<RacerInfoUI>())
        window->Get<LoseGameWindow>()->NameWinner(winner->name->text);
}

engine::Task<> Finish::ShowEndGameWindow(RaceResults::Reports reports) {
  co_await engine::Seconds(welcomeTime);
  const auto window = co_await _windows->OpenWindow(WindowTypeId::EndGame);
  const auto view = window->Get<EndGameWindow>();
  view->Display(PlayerPlace(), reports.club, reports.moto);
  if (_asksForRating) view->AskForRating();
  if (!_hasGarage) view->HideGarage();
  if (!_hasNextRace) view->HideNextRace();
}

}  // namespace game
