/*
 * Switches rivals between riding near the player and riding on their own, by enabling one of two
 * components and disabling the other. With several rivals present, a decision waits for the
 * cooldown, then picks one at random and gives it a riding style. A lone rival needs neither the
 * cooldown nor the draw.
 */
#include "rivals/battle_service.h"

#include <algorithm>

#include "bike/odometer.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "race/race.h"
#include "rivals/riding_along_player.h"
#include "rivals/rival_behaviour.h"
#include "rivals/rival_slow_downer.h"

namespace game {

void BattleService::Update() {
  const auto& fighting = _staticData.Balance().Gameplay.Fighting;
  if (!fighting.IsEnabled || !_race.player) return;
  const auto isPresent = [](const auto& rival) { return static_cast<bool>(rival); };
  const auto present = std::ranges::count_if(_race.rivals, isPresent);
  const double sinceDecision = engine::Time::Now() - _lastDecisionTime;
  // This runs on every update but picks no new riding style.
  if (present == 1)
    Engage(**std::ranges::find_if(_race.rivals, isPresent), true);
  else if (present > 1 && sinceDecision > fighting.AttakerBehaviour.CooldownAfterDecision)
    MakeDecision();
}

void BattleService::MakeDecision() {
  _lastDecisionTime = engine::Time::Now();
  std::vector<engine::SceneObject*> rivals;
  for (const auto& rival : _race.rivals)
    if (rival) rivals.push_back(rival.Get());
  // Releasing all of them first also frees the previous choice, so only the new one ends up near
  // the player.
  for (engine::SceneObject* rival : rivals) Engage(*rival, false);
  // Update comes here only with two or more rivals present, so the list is not empty.
  const int chosen = engine::random::Range(0, static_cast<int>(rivals.size()));
  MakeRivalNearPlayer(*rivals[static_cast<size_t>(chosen)]);
}

void BattleService::Engage(engine::SceneObject& rival, bool isNearPlayer) {
  rival.Get<RivalBehaviour>()->SetEnabled(isNearPlayer);
  rival.Get<RivalSlowDowner>()->SetEnabled(!isNearPlayer);
}

void BattleService::MakeRivalNearPlayer(engine::SceneObject& rival) {
  // From this percentage of the level on, the chosen rival chases the player.
  constexpr int LastStretchPercent = 80;
  // Before the last stretch, a draw of 0.05 makes a rounder, while 0.1 or more makes the rival
  // cling.
  constexpr float RounderProbability = 0.1f;
  Engage(rival, true);
  const auto band = rival.Get<RidingAlongPlayer>();
  if (LevelProgress() > LastStretchPercent)
    band->BecomeChaser();
  else if (engine::random::Value() < RounderProbability)
    band->BecomeRounder();
  else
    band->BecomeCling();
}

int BattleService::LevelProgress() const {
  return _levels.GetProgressOnLevel(_race.level, _race.player->Get<Odometr>()->Distance);
}

}  // namespace game
