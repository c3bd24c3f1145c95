#include "finish/club_progress_viewer.h"

#include <fmt/format.h>

#include <stdexcept>

#include "core/localization_service.h"
#include "data/static_data.h"
#include "data/static_data_service.h"
#include "garage/club_service.h"
#include "sound/feedback_service.h"
#include "ui/confity_generator.h"
#include "ui/window_base.h"

namespace game {

using engine::Time;
using engine::Vector2;

void ClubProgressViewer::Constructor(ClubService& clubs, StaticDataService& staticData,
                                     LocalizationService& localization, FeedbackService& feedback) {
  _clubs = &clubs;
  _staticData = &staticData;
  _localization = &localization;
  _feedback = &feedback;
}

void ClubProgressViewer::Init(const Report& report) {
  _report = report;
  const ClubConfig& club = _clubs->GetClub(report.NextClub);
  const std::string name =
      _localization->Has(club.NameKey) ? _localization->For(club.NameKey) : club.Name;
  for (auto& text : nextClubNames) text->Say("{0} CLUB", name);
  DrawBar(static_cast<float>(report.PointsBeforeAdd));
  closePopup->Clicked.Add(this, &ClubProgressViewer::ClosePopup);
}

void ClubProgressViewer::DrawBar(float points) {
  // Smallest width of the filled part of the progress bar, in units, so that players see even a
  // single point.
  constexpr float NarrowestFill = 24;
  const float whole = static_cast<float>(_report.PointsToUnlock);
  const float share = points / whole;
  progressText->text = fmt::format("{}/{}", engine::RoundToInt(points), _report.PointsToUnlock);
  progressBar->fill =
      share < 0.01f ? 0 : engine::Clamp(share, NarrowestFill / progressBar->Width(), 1);
}

// --- cup

// Lets the cup fly into the panel. If it is already flying, throws an error with a Russian text.
// Don't translate this text: one search must find the error in the reports of all versions.
engine::Routine ClubProgressViewer::ShowCupAnimation() {
  if (_cupRoutine.IsRunning())
    throw std::logic_error("Ты пытаешься запустить анимацию кубка, но анимация кубка уже идет");
  return _cupRoutine = FlyCup();
}

/// Moves the cup to its target and shrinks it on the way. The cup speeds up at first and slows down
/// at the end.
engine::Routine ClubProgressViewer::FlyCup() {
  constexpr float FirstPush = 0.25f;  // speed of the cup at the start, as a share of `cupSpeed`
  constexpr float PushGrowth = 5;     // speed gained in each second, as a multiple of `cupSpeed`
  constexpr float BrakingDistance = 250;  // the cup slows down this far from its target, units
  constexpr float StopDistance = 0.5f;    // the cup stops this far from its target, units
  cup->object.SetActive(true);
  const Vector2 firstSize = cup->Size();
  const float way = glm::length(cupTarget->ScreenPosition() - cup->ScreenPosition());
  for (float push = FirstPush;; push += PushGrowth * Time::RealDelta()) {
    const Vector2 at = cup->ScreenPosition(), target = cupTarget->ScreenPosition();
    const float left = glm::length(target - at);
    if (left < StopDistance) break;
    const float step =
        engine::Clamp(left / BrakingDistance, 0.05f, 1) * push * cupSpeed * Time::RealDelta();
    cup->SetScreenPosition(at + (target - at) * std::min(step / left, 1.f));
    cup->SetSize(cupTarget->Size() + (firstSize - cupTarget->Size()) * std::min(left / way, 1.f));
    co_await engine::NextFrame();
  }
  cup->SetScreenPosition(cupTarget->ScreenPosition());
  cup->SetSize(cupTarget->Size());
  _feedback->Click();
}

// --- progress bar

engine::Routine ClubProgressViewer::StartProgressAnimation() {
  if (_progressRoutine.IsRunning())
    throw std::logic_error(
        "Ты пытаешься запустить анимацию прогресса, но анимация прогресса уже идет");
  return _progressRoutine = FillBar();
}

engine::Routine ClubProgressViewer::FillBar() {
  const float seconds = _staticData->Balance().Ui.EndWindow.FillClubProgressTime;
  const auto before = static_cast<float>(_report.PointsBeforeAdd);
  const auto after = static_cast<float>(_report.PointsAfterAdd);
  for (float time = 0; time < seconds && before != after; time += Time::RealDelta()) {
    DrawBar(before + (after - before) * time / seconds);
    co_await engine::NextFrame();
  }
  DrawBar(after);
  if (!_report.IsUnlocked()) co_return;

  popup->SetActive(true);
  constexpr double AimTime = 0.25;  // the player may already be aiming at the button for a video, s
  WaitForThumb(popup->Get<engine::Rectangle>(), AimTime);
  _feedback->Purchase();
  co_await engine::Until([this] { return _isPopupClosed; });
  confityGenerator->StopEmmit();
  popupMotion.Play("Hide");
  co_await engine::Until([this] { return !popupMotion.IsPlaying("Hide"); });
  popup->SetActive(false);
}

}  // namespace game
