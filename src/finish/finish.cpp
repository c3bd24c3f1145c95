#include "finish/finish.h"

#include <algorithm>

#include "bike/moto_death.h"
#include "core/game_state_machine.h"
#include "finish/end.h"
#include "finish/end_game_window.h"
#include "finish/lose_game_window.h"
#include "hud/racer_info.h"
#include "money/race_reward_service.h"
#include "race/race.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/window_service.h"

namespace game {

void Finish::Constructor(LevelStateMachine& machine, Race& race,
                         IPersistenceProgressService& progress, IRaceRewardService& reward,
                         RaceResults& results, IWindowService& windows) {
  _machine = &machine;
  _race = &race;
  _progress = &progress;
  _reward = &reward;
  _results = &results;
  _windows = &windows;
}

/// The player is asked first: whoever crosses the line beside him comes second.
void Finish::OnUpdate() {
  if (_race->IsOver() || !_race->player) return;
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
  const auto& player = *_race->player;
  return HasPassed(player) && !player.Get<MotoDeath>()->IsDied();
}

void Finish::SeeRivals() {
  for (const auto& rival : _race->rivals) {
    if (!rival || !HasPassed(*rival)) continue;
    if (std::ranges::count(_arrivedRivals, rival.GetHandle()) > 0) continue;
    _arrivedRivals.push_back(rival.GetHandle());
    _race->RivalArrived(rival);
  }
}

/// While the first of them lies on the road, nobody has won.
bool Finish::HasRivalWon() const {
  if (_arrivedRivals.empty()) return false;
  const auto first = _race->rivals.empty() ? nullptr : _race->rivals.front();
  return !first || !first->Get<MotoDeath>()->IsDied();
}

void Finish::PlayerArrived() {
  constexpr int CupsForWin = 1;
  _progress->Player().Progress.HaveLevelIntroduseToShow = true;
  const bool isWon = !_wasSoftLose;
  _race->End(isWon ? RaceResult::Won : RaceResult::LostByANose, PlayerPlace());
  if (isWon && PlayerPlace() == 1 && _results->GivesCups()) _reward->AddCups(CupsForWin);
  _machine->Enter<LevelStates::End>(PlayerPlace());
  const bool isRecorded = _race->kind.isRecorded;
  const auto reports = isWon ? _results->Won(PlayerPlace(), isRecorded)
                             : _results->LostByANose(PlayerPlace(), isRecorded);
  ShowEndGameWindow(reports).Forget();
}

void Finish::Lose() {
  _race->End(RaceResult::Lost, PlayerPlace());
  _machine->Enter<LevelStates::End>(PlayerPlace());
  _results->Lost(_race->kind.isRecorded);
  _reward->CleanUp();
  ShowLoseWindow().Forget();
}

engine::Task<> Finish::ShowLoseWindow() {
  co_await engine::Seconds(defeatTime);
  const auto window = co_await _windows->OpenWindow(WindowTypeId::LooseGame);
  for (const auto& rival : _race->rivals)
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
