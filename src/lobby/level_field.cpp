#include "lobby/level_field.h"

#include <fmt/format.h>

#include "core/localization_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/kit/kit.h"

namespace game {

using engine::Seconds;

// --- one level's plate

void LevelIcoBar::Init(const ScriptableAccident& level, bool isCompleted, int levelIndex) {
  const bool isBonus = level.LevelTypeId == LevelTypeId::Bonus;
  plate->figure->text = std::to_string(levelIndex + 1);
  plate->SetKind(isBonus && !isCompleted ? PlateKind::Bonus : PlateKind::Night);
  ShowCompleted(isCompleted);
}

void LevelIcoBar::ShowCompleted(bool isCompleted) {
  completedObject->object.SetActive(isCompleted);
  plate->figure->object.SetActive(!isCompleted);
}

void LevelIcoBar::SetCurrent(bool isCurrent) {
  _isCurrent = isCurrent;
  plate->SetKind(isCurrent ? PlateKind::You : PlateKind::Night);
  completedObject->color = isCurrent ? Ink : Accent;  // dark on the current level's green plate
  if (isCurrent) object.MakeLast();
}

/// Shows the plate as selected again when the player returns to the lobby from a window.
void LevelIcoBar::OnEnabled() {
  if (_isCurrent) animator.Play("Selected");
}

void LevelIcoBar::ShowSelectionAnimation() {
  SetCurrent(true);
  animator.Play("SelectAnimation");
}
void LevelIcoBar::ShowDeselectionAnimation() {
  SetCurrent(false);
  animator.Play("DeSelectAnimation");
}
void LevelIcoBar::SetAsLastCompleted() {
  SetCurrent(true);
  ShowCompleted(false);
  animator.Play("Selected");
}
void LevelIcoBar::ShowCompleteAnimation() {
  ShowCompleted(true);
  animator.Play("CompleteAnimation");
}

// --- the strip

void LevelField::Constructor(PersistenceProgressService& progress, LevelDescriptionService& levels,
                             LocalizationService& localization) {
  _progress = &progress;
  _levelDescriptionService = &levels;
  _localization = &localization;
}

void LevelField::OnStart() {
  const auto& progress = _progress->Player().Progress;
  const int level = progress.CurrentLevelId;
  if (_levelDescriptionService->ForLevel(level).LevelTypeId == LevelTypeId::Bonus)
    levelNum->Say("LEVEL {0}: BONUS COINS", level + 1);
  else
    levelNum->text = fmt::format("{0} {1}", _localization->For("level"), level + 1);
  Build();
  if (progress.HaveLevelIntroduseToShow && _previous)
    Introduce();
  else
    _current->ShowSelectionAnimation();
}

void LevelField::Build() {
  const int level = _progress->Player().Progress.Level;
  const int first = level - std::clamp(level, 0, MostBefore);
  for (int i = 0; i < static_cast<int>(levelIcons.size()); ++i) {
    const auto& icon = levelIcons[static_cast<size_t>(i)];
    const int index = first + i;
    icon->Init(_levelDescriptionService->ForLevel(index), index < level, index);
    if (index == level - 1) _previous = icon;
    if (index == level) _current = icon;
  }
}

/// Gives the won level its tick and moves the row to the next level. This is shown only once, even
/// if the player leaves the lobby before the end.
engine::Routine LevelField::Introduce() {
  auto& progress = _progress->Player().Progress;
  progress.HaveLevelIntroduseToShow = false;
  const bool slides = progress.Level > MostBefore;
  _restingPlace = content->place.position.x;
  if (slides) content->place.position.x += PlateStep;
  _previous->SetAsLastCompleted();
  co_await Seconds(1.6);  // waits until the loading screen is gone
  _previous->ShowCompleteAnimation();
  co_await Seconds(0.5);
  _previous->ShowDeselectionAnimation();
  if (slides) co_await Slide();
  co_await Seconds(0.15);
  _restingPlace.reset();
  _current->ShowSelectionAnimation();
}

/// If a window covers the lobby while the row moves to the next level, ends this movement at once.
void LevelField::OnDisabled() {
  if (!_restingPlace) return;
  content->place.position.x = *std::exchange(_restingPlace, {});
  _previous->ShowCompleted(true);
  _previous->SetCurrent(false);
  _current->SetCurrent(true);
}

engine::Routine LevelField::Slide() {
  constexpr float BrakingDistance = 35;  // the plates slow down this far from their target, units
  constexpr float StopDistance = 0.5f;   // the plates stop this far from their target, units
  const float target = content->place.position.x - PlateStep;
  for (float speed = 1;;) {
    float& x = content->place.position.x;
    const float away = std::abs(x - target);
    if (away < StopDistance) break;
    const float delta = engine::Time::Delta();
    x = engine::Lerp(x, target,
                     (0.2f + 0.8f * engine::Clamp01(away / BrakingDistance)) * speed * 4 * delta);
    speed = engine::MoveTowards(speed, 5, 8 * delta);
    co_await engine::NextFrame();
  }
  content->place.position.x = target;
}

}  // namespace game
