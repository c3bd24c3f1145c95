#include "classic/run/run.h"

#include <algorithm>

#include "bike/health.h"
#include "bike/mind.h"
#include "bike/moto_death.h"
#include "camera/camera_script.h"
#include "classic/levels/level_manager.h"
#include "classic/purse/archive.h"
#include "classic/purse/game_money.h"
#include "classic/purse/run_reward.h"
#include "classic/run/i_run_part.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "race/timer_service.h"
#include "road/world_loop.h"

namespace classic {

void Run::Begin() {
  Clear();
  _reward.Begin();
  start = MetresFromStart();
  _race.player->Get<game::Health>()->Damaged.Add(this, &Run::CountDamage);
  if (const auto view = _race.player->world.Find<game::CameraScript>()) {
    view->rigs.settings.isRace = _played.IsRace();
    view->rigs.settings.isHeist = _played.IsHeist();
  }
}

void Run::Clear() {
  if (object) object->Destroy();
  for (const auto& bike : police)
    if (bike) bike->Destroy();
  static_cast<RunState&>(*this) = {};
}

void Run::PreGameOver(GameResult how) {
  if (IsOver() || std::ranges::count(pending, how) > 0) return;
  if (how == GameResult::CarTrashed) stoppedAt = Ridden();
  pending.push_back(how);
  _race.player->Get<game::Mind>()->SetBrakes(true);
}
void Run::PreGameOverCancel(GameResult how) {
  if (IsOver() || std::ranges::count(pending, how) == 0) return;
  std::erase(pending, how);
  if (how == GameResult::CarTrashed) stoppedAt.reset();
  if (pending.empty()) _race.player->Get<game::Mind>()->SetBrakes(false);
}

bool Run::CountsAtGate(const engine::SceneObject& bike) const {
  if (bike.Get<game::MotoDeath>()->IsDied()) return false;
  if (&bike != _race.player.Get()) return true;
  return std::ranges::count(pending, GameResult::CarTrashed) == 0 &&
         bike.Get<game::Health>()->Value() > 0;
}

float Run::MetresFromStart() const {
  if (!_race.player) return 0;
  return _race.player->transform.Position().z + _loop.StartOffsetValue - start;
}

/// Counts a fall as damage, even if the bike itself is undamaged. That can happen when the player
/// hits a car during nitro.
void Run::CountFall(Object bike) {
  if (bike != _race.player) return;
  ++damageTaken;
  stoppedAt = Ridden();
}
void Run::RidesAgain(Object bike) {
  if (bike == _race.player) stoppedAt.reset();
}

/// Ends, pays and saves the run within one frame. So nothing is lost if the program closes right
/// after it.
void Run::End(GameResult how, int place) {
  if (IsOver() || !object) return;
  // A win does not count if the player never touched the screen.
  if (how == GameResult::Win && !isRidden) how = GameResult::Nothing;
  result = how;
  _race.End(IsWon() ? game::RaceResult::Won : game::RaceResult::Lost, place);
  _machine.Enter<game::LevelStates::End>();
  {
    const auto together = _archive.SaveTogether();
    for (const auto& part : object->GetAllInChildren<IRunPart>()) part->End(how);
    isRidden ? Pay() : _reward.Begin();
  }
  engine::log::Info("The run of '{}' is over after {} s: {}, {} gems", _played.CurrentJob.Name,
                    _clock.Value(), engine::NameOf(how), _reward.Gems());
  Ended(how);
}

bool Run::Leave() {
  if (IsOver() || !object) return false;
  End(GameResult::Nothing);
  return isRidden;
}

/// Adds the gems of a won campaign level to the sum that the map shows. Called again if a video
/// doubles the gems.
void Run::CountOnMap(int gems) {
  if (IsWon() && _played.IsCampaign()) _money.Deposit(gems);
}

void Run::Pay() {
  const auto& level = _played.CurrentJob;
  const int ridden = static_cast<int>(Ridden());
  if (!_played.IsHeist()) {
    _reward.earned.distance = DistanceReward(ridden);
    if (rescued > 0)
      _reward.earned.rescue = DistanceRewardWithPatients(ridden) - _reward.earned.distance;
  }
  const bool isPerfect = damageTaken == 0 && level.Type != LevelType::Bonus;
  if (IsWon()) {
    _reward.earned.level = level.Reward;
    if (_played.manager) _played.manager->AddWinRewards(level, isPerfect, _reward.earned);
  }
  _reward.Pay();
  if (!_played.manager) return;
  if (!IsWon()) return _played.manager->Lost(level);
  _played.manager->Won(level, isPerfect);
  if (rescued > 0) _played.manager->Rescued(level);
}

}  // namespace classic
