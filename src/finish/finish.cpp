#include "finish/finish.h"

#include <algorithm>

#include "bike/moto_death.h"
#include "core/game_state_machine.h"
#include "data/static_data.h"
#include "data/static_data_service.h"
#include "data/window_static_data.h"
#include "effects/car.h"
#include "effects/slow_motion.h"
#include "engine/animation/animator.h"
#include "finish/end.h"
#include "finish/end_game_window.h"
#include "finish/lose_game_window.h"
#include "hud/racer_info.h"
#include "race/race.h"
#include "road/red_wall_service.h"
#include "traffic/car_enemy_spawner.h"
#include "ui/window_service.h"

namespace game {

namespace {

/// Lets the rider raise an arm.
void Cheer(const engine::SceneObject& bike) {
  if (const auto rider = bike.Get<engine::Animator>()) rider->Set("Cheers", 1);
}

}  // namespace

void Finish::Constructor(LevelStateMachine& machine, Race& race, StaticDataService& staticData,
                         RaceResults& results, IWindowService& windows) {
  _machine = &machine;
  _race = &race;
  _staticData = &staticData;
  _results = &results;
  _windows = &windows;
}

/// Ends the race when a rider reaches the finish. If the player and a rival arrive in the same
/// frame, the player comes first.
void Finish::OnUpdate() {
  if (_race->IsOver() || !_race->player) return;
  if (HasArrived(*_race->player)) return PlayerArrived();
  SeeRivals();
  if (_arrivedRivals.empty()) return;
  if (_race->level >= _staticData->Balance().Gameplay.LevelWithoutLose)
    Lose();
  else
    _wasSoftLose = true;
}

/// True if the rider has ridden over the finish line. After a crash, a bike that slides over it
/// without its rider does not count.
bool Finish::HasArrived(const engine::SceneObject& bike) const {
  return bike.transform.Position().z >= transform.Position().z &&
         !bike.Get<MotoDeath>()->IsDied();
}

int Finish::WayLeft() const {
  const float left = transform.Position().z - _race->player->transform.Position().z;
  return std::max(engine::RoundToInt(left), 1);
}

void Finish::SeeRivals() {
  for (const auto& rival : _race->rivals) {
    if (!rival || !HasArrived(*rival)) continue;
    if (std::ranges::count(_arrivedRivals, rival.GetHandle()) > 0) continue;
    if (_arrivedRivals.empty()) _race->firstRival = rival;
    _arrivedRivals.push_back(rival.GetHandle());
    _race->RivalArrived(rival);
  }
}

void Finish::PlayerArrived() {
  _race->End(_wasSoftLose ? RaceResult::LostByANose : RaceResult::Won, PlayerPlace());
  _machine->Enter<LevelStates::End>();
  if (_race->result == RaceResult::Won) Celebrate();
  ShowEndGameWindow(_results->ApplyFinish()).Forget();
}

/// Celebrates the player's win: slow motion, a raised arm, and no cars around the winner.
void Finish::Celebrate() {
  const auto& player = *_race->player;
  if (const auto time = player.Get<SlowMotion>()) time->SlomoEffect(SlowMotion::Pulse::Victory);
  Cheer(player);
  if (const auto wall = player.Get<RedWallIntensity>()) wall->SetEnabled(false);
  if (const auto paint = player.Get<Car>()) paint->Repair(0);  // removes burnt paint
  if (_race->traffic) _race->traffic->Get<CarEnemySpawner>()->ClearWayOfWinner();
}

void Finish::Lose() {
  _race->End(RaceResult::Lost, PlayerPlace());
  Cheer(*_race->firstRival);
  _machine->Enter<LevelStates::End>();
  _results->ApplyLoss();
  ShowLoseWindow().Forget();
}

engine::Task<> Finish::ShowLoseWindow() {
  const int wayLeft = WayLeft();
  co_await engine::Seconds(defeatTime);
  const auto window = co_await _windows->OpenWindow(WindowTypeId::LooseGame);
  LevelStates::SilenceEngines(*_race);
  if (const auto winner = _race->firstRival)
    if (const auto info = winner->GetInChildren<RacerInfoUI>())
      window->Get<LoseGameWindow>()->NameWinner(info->name->text, wayLeft);
}

engine::Task<> Finish::ShowEndGameWindow(RaceResults::Reports reports) {
  co_await engine::Seconds(welcomeTime);
  const auto window = co_await _windows->OpenWindow(WindowTypeId::EndGame);
  LevelStates::SilenceEngines(*_race);
  const auto view = window->Get<EndGameWindow>();
  view->Display(PlayerPlace(), reports.club, reports.moto);
  if (_race->level + 1 == _staticData->Balance().Gameplay.RequestRateAppLevel) view->AskForRating();
}

}  // namespace game
