#include "classic/loading/loading_screen.h"

#include "classic/levels/played_level.h"
#include "data/firebase_parameters.h"

namespace classic {

namespace {

/// What awaits the player there.
std::string_view KindOf(const Accident& level) {
  if (level.HasPolice()) return "The police wait for you";
  switch (level.Type) {
    case LevelType::Bonus:
      return "No cars, only gems";
    case LevelType::Highway:
      return "All cars go your way";
    case LevelType::Opposite:
      return "All cars come toward you";
    case LevelType::Time:
      return "A bomb ticks: every gate adds time";
    default:
      return "Reach the gate";
  }
}

}  // namespace

void UILoadingScreen::StartLoader() {
  _progress = 0;
  if (bar) bar->fill = 0;
  if (levelName) levelName->Say("LEVEL {0}", _played->CurrentJob.number + 1);
  if (kind) kind->Say(KindOf(_played->CurrentJob));
  ShowHint();
}

void UILoadingScreen::ShowHint() {
  const auto& hints = _parameters->GameHints.Fb_Hints_list;
  if (helpText && !hints.empty())
    helpText->Say(hints[static_cast<size_t>(engine::random::Range(0, int(hints.size())))].GameHint);
  if (infoPanel) infoPanel->alpha = 0;
}

void UILoadingScreen::ShowProgress(float progress) {
  _progress = engine::Clamp01(progress);
}

void UILoadingScreen::OnUpdate() {
  constexpr float PanelSpeed = 2, BarSpeed = 1.8f;  // a second
  if (infoPanel) infoPanel->alpha = std::min(1.f, infoPanel->alpha + PanelSpeed * engine::Time::Delta());
  if (bar) bar->fill = engine::MoveTowards(bar->fill, _progress, BarSpeed * engine::Time::Delta());
}

}  // namespace classic
