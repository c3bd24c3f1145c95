#include "classic/gates/game_score_mileage.h"

#include <fmt/format.h>

#include "classic/levels/played_level.h"
#include "classic/purse/archive.h"
#include "classic/rules/scene_list.h"
#include "classic/run/run.h"

namespace classic {

void GameScoreMileage::Constructor(Archive& archive, Run& run, PlayedLevel& played) {
  _archive = &archive;
  _run = &run;
  _played = &played;
}

/// Returns the key under which the best distance is saved. The key contains the level's
/// length, because levels of different maps can have the same number.
std::string GameScoreMileage::Key() const {
  if (!_played->manager) return fmt::format("mileage_best_{}", SceneList::FirstRide);
  const Accident& level = _played->CurrentJob;
  return fmt::format("mileage_best_{}_{}_{}_{}", level.SceneIndex(),
                     engine::NameOf(_played->GameType), level.number, level.LevelLength);
}

float GameScoreMileage::Ridden() const {
  return std::max(0.f, _run->Ridden());
}

float GameScoreMileage::Best() const {
  return std::max(0.f, _archive->GetFloat(Key()));
}

void GameScoreMileage::End(GameResult) {
  if (_run->isRidden && Ridden() > Best()) _archive->SetFloat(Key(), Ridden());
}

std::string MileageText(float metres) {
  const int whole = std::max(0, static_cast<int>(std::lround(metres)));
  return fmt::format("{:03} {:03} m", whole / 1000, whole % 1000);
}

engine::Routine GameScoreMileageUI::ScoreUpdate() {
  for (;;) {
    text->text = MileageText(mileage->Ridden());
    co_await engine::Seconds(0.25);
  }
}

}  // namespace classic
