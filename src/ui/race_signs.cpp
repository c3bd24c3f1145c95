/*
 * Keeps several small race signs up to date. The skull counter and the shield icon react to calls
 * and events, and the level label gets its text once, at construction. The skull target and the
 * watermark are refreshed in each update, because the camera's view and the player's position can
 * change at any time.
 */
#include "ui/race_signs.h"

#include <fmt/format.h>

#include "core/factory/game_factory.h"
#include "core/persistence/i_persistence_progress_service.h"
#include "core/persistence/player_data.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/sdk/texts.h"

namespace ui {

void SkullCounterView::OnStart() {
  constexpr const char* TargetName = "SkullsTarget";
  _camera = _graphics->MainCamera();
  if (!_camera) return;
  _target = _camera->object.Find(TargetName);
  if (!_target) _target = _camera->object.Child(TargetName);
}

void SkullCounterView::OnUpdate() {
  constexpr float NormalView = 60;  // degrees
  if (!_target || !_camera) return;
  // No shift at 60 degrees. With a zMultiplier of 2, a view of 90 degrees gives 2 * (1 - 1.5) =
  // -1, so the target moves back by 1.
  const float nearer = zMultiplier * (1 - _camera->fieldOfView / NormalView);
  _target->transform.SetLocalPosition(targetOffset + engine::Forward * nearer);
}

void SkullCounterView::AddSkull() {
  text->text = std::to_string(++_count);
  animator.Play("Add");
}

void ShieldViewer::Init(engine::Ref<bike::Shield> shield) {
  _shield = shield;
  shield->ShieldActiveStatusChanged.Add(this, &ShieldViewer::Show);
  // Draws the present state without waiting for the first change.
  Show();
}

void ShieldViewer::Show() {
  const bool isOn = _shield && _shield->IsOn();
  icon->object.SetActive(isOn);
  if (isOn) animator.Play("Show");
}

void StartGameLevelLabel::Constructor(core::IPersistenceProgressService& progress,
                                      engine::Texts& texts) {
  const std::string word = texts.Has("level_caps") ? texts.Get("level_caps") : "LEVEL";
  // Ids count from 0, so id 0 is shown as level 1. The watermark prints the id itself.
  text->text = word + " " + std::to_string(progress.Player().Progress.CurrentLevelId + 1);
}

engine::Routine StartGameLevelLabel::ShowForAWhile() {
  co_await engine::Seconds(1.5);
  animation.Play("LevelLabel_Show");
  // Play() is not awaited, so this time includes the "Show" animation.
  co_await engine::Seconds(showTime);
  animation.Play("LevelLabel_Hide");
}

void Watermark::Constructor(core::IPersistenceProgressService& progress,
                            core::IGameFactory& factory) {
  _progress = &progress;
  _factory = &factory;
}

void Watermark::OnUpdate() {
  // There may be no player yet, and a hidden text needs no formatting.
  if (!text->object.IsActive() || !_factory->Player) return;
  text->text = fmt::format("{} ({}); {:.0f}m", world.ActiveScene().name,
                           _progress->Player().Progress.CurrentLevelId,
                           _factory->Player->transform.Position().z);
}

}  // namespace ui
