#include "classic/run/run.h"

#include "bike/health.h"
#include "bike/mind.h"
#include "bike/skier.h"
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

namespace classic {

void Run::Begin() {
  Clear();
  _reward.Begin();
  _race.player->Get<game::Health>()->Damaged.Add(this, &Run::CountDamage);
  if (const auto view = _race.player->world.Find<game::CameraScript>()) {
    view->rigs.settings.isRace = _played.IsRace;
    view->rigs.settings.isHeist = _played.IsHeist;
  }
}

void Run::Clear() {
  if (object) object->Destroy();
  for (const auto& bike : police)
    if (bike) bike->Destroy();
  static_cast<RunState&>(*this) = {};
  IsPreGameOver = false;
}

void Run::PreGameOver() {
  if (std::exchange(IsPreGameOver, true)) return;
  _race.player->Get<game::Mind>()->SetBrakes(true);
}
void Run::PreGameOverCancel() {
  if (!std::exchange(IsPreGameOver, false)) return;
  _race.player->Get<game::Mind>()->SetBrakes(false);
}

/// All of it happens in this frame: whoever is cut off a moment later has lost nothing.
void Run::End(GameResult how, int place) {
  if (IsOver() || !object) return;
  result = how;
  _race.End(IsWon() ? game::RaceResult::Won : game::RaceResult::Lost, place);
  _machine.Enter<game::LevelStates::End>(place);
  {
    const auto together = _archive.SaveTogether();
    for (const auto& part : object->GetAllInChildren<IRunPart>()) part->End(how);
    Pay();
  }
  engine::log::Info("The run of '{}' is over after {} s: {}, {} gems", _played.CurrentJob.Name,
                    _clock.Value(), engine::NameOf(how), _reward.Gems());
  Ended(how);
}

void Run::Pay() {
  const auto& level = _played.CurrentJob;
  const float ridden = _race.player->Get<game::Odometr>()->Distance;
  if (!_played.IsHeist)
    _reward.earned.distance = rescued > 0 ? DistanceRewardWithPatients(static_cast<int>(ridden))
                                          : DistanceReward(static_cast<int>(ridden));
  const bool isPerfect = damageTaken == 0 && level.Type != LevelType::Bonus;
  if (IsWon()) {
    _reward.earned.level = level.Reward;
    if (isPerfect && _played.manager)
      _reward.earned.perfect = _played.manager->PerfectReward(level);
  }
  _reward.Pay();
  if (IsWon() && _played.IsCampaign()) _money.Deposit(_reward.Gems());
  if (!_played.manager) return;
  if (IsWon())
    _played.manager->Won(level, isPerfect);
  else
    _played.manager->Lost(level);
}

std::vector<Run::Object> Run::AllCars() const {
  std::vector<Object> all{_race.player};
  all.insert(all.end(), _race.rivals.begin(), _race.rivals.end());
  all.insert(all.end(), police.begin(), police.end());
  std::erase(all, nullptr);
  return all;
}

}  // namespace classic
