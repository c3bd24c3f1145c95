/*
 * Counts wins and losses in the player's progress and moves the stored skill by one step once
 * enough races have been counted. Value reads that skill back within the current limits.
 */
#include "rivals/player_skill_service.h"

#include <algorithm>

#include "data/static_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

const balance::SkillSettings& PlayerSkillService::Settings() const {
  return _staticData.Balance().Gameplay.Skill;
}

// Clamps on reading too, because a stored value can lie outside the limits if the balance data
// changes.
float PlayerSkillService::Value() const {
  return std::clamp(_progress.Player().Progress.Skill.Value, Settings().MinSkill,
                    Settings().MaxSkill);
}

void PlayerSkillService::RegisterWin() {
  ++_progress.Player().Progress.Skill.Win;
  Adjust();
}
void PlayerSkillService::RegisterLose() {
  ++_progress.Player().Progress.Skill.Lose;
  Adjust();
}

void PlayerSkillService::Adjust() {
  auto& skill = _progress.Player().Progress.Skill;
  const auto& settings = Settings();
  // With a period of 3, two wins and one loss raise the skill by one step.
  if (skill.Win + skill.Lose < settings.RefreshSkillGamePeriodically) return;
  if (skill.Win > skill.Lose)
    skill.Value = std::min(skill.Value + settings.SkillIncreaseStep, settings.MaxSkill);
  else if (skill.Win < skill.Lose)
    skill.Value = std::max(skill.Value - settings.SkillReduceStep, settings.MinSkill);
  // A tie also ends the count, but leaves the skill as it was.
  skill.ResetRaceCount();
}

}  // namespace game
