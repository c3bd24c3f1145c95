/*
 * Animates the progress toward the next bike as one routine that the button handlers steer through
 * two flags. Init copies the report and connects the buttons, so it must come before StartShow.
 * The routine fills the picture, offers the video if the bike is not yet complete, and ends there
 * if the player declines. With a full picture or a watched video it goes on to the celebration and
 * waits for the collect button.
 */
#include "finish/moto_progression_viewer.h"

#include <fmt/format.h>

#include <algorithm>

#include "ads_analytics/ads_service.h"
#include "content/game_factory.h"
#include "data/static_data.h"
#include "data/static_data_service.h"
#include "garage/moto_icon.h"
#include "garage/moto_progression_service.h"
#include "sound/feedback_service.h"
#include "ui/confity_generator.h"
#include "ui/info_popup_window.h"

namespace game {

using engine::RealSeconds;
using engine::Time;
using placements::TakeMoto;

void MotoProgressionViewer::Constructor(GameFactory& factory, StaticDataService& staticData,
                                        IAdsService& ads, MotoProgressionLevelService& progression,
                                        FeedbackService& feedback, InfoPopups& popups) {
  _factory = &factory;
  _staticData = &staticData;
  _ads = &ads;
  _motoProgression = &progression;
  _feedback = &feedback;
  _infoPopups = &popups;
}

void MotoProgressionViewer::Init(const Report& report) {
  _report = report;
  for (int* percent : {&_report.ProgressBeforeAdd, &_report.ProgressAfterAdd})
    *percent = std::min(*percent, FullProgress);  // players can have more points than they need
  // Not awaited: the picture is set whenever the icon has been created, while the rest of Init
  // goes on.
  ShowPicture().Forget();
  button->Clicked.Add(this, &MotoProgressionViewer::ShowRewardVideo);
  noThanksButton->Clicked.Add(this, &MotoProgressionViewer::NoThanks);
  collectButton->Clicked.Add(this, &MotoProgressionViewer::NoThanks);
  Show(nullptr);
  _ads->InformAboutRewardedOffer(TakeMoto);
}

engine::Task<> MotoProgressionViewer::ShowPicture() {
  const auto icon = co_await _factory->Create(_staticData->ForCar(_report.NextMoto).IcoSprite,
                                              engine::Ref(object));
  motoImage->photo = motoImageFiller->photo = icon->Get<MotoIcon>()->Picture();
}

void MotoProgressionViewer::Draw(float percent) {
  progressText->text = fmt::format("{}%", engine::RoundToInt(percent));
  // The fill runs from 0 to 1, so 45 percent gives 0.45.
  motoImageFiller->fill = percent / FullProgress;
}

// Leaves only `shown` active. With nullptr no button matches, so all three are hidden.
void MotoProgressionViewer::Show(engine::Ref<engine::Button> shown) {
  for (const auto& each : {button, noThanksButton, collectButton})
    each->object.SetActive(each == shown);
}

// --- animation

engine::Routine MotoProgressionViewer::StartShow() {
  object.SetActive(true);
  motion.Play("Show");
  return ShowProgress();
}

engine::Routine MotoProgressionViewer::ShowProgress() {
  // `Pause`: seconds before the bike's picture fills, and again before the player can collect the
  // bike. `DeclineDelay`: seconds until the player can decline the video.
  constexpr double Pause = 0.25, DeclineDelay = 0.75;
  Draw(static_cast<float>(_report.ProgressBeforeAdd));
  co_await RealSeconds(Pause);
  co_await FillPicture();

  if (!IsMotoCollected()) {
    Show(button);
    co_await RealSeconds(DeclineDelay);
    // Switched on directly, because Show would hide the video button. Skipped if the reward has
    // already come during the delay.
    if (!_rewardShowed) noThanksButton->object.SetActive(true);
    co_await engine::Until([this] { return _continueClicked || _rewardShowed; });
    // The reward decides, not the click: if both flags are set, the player still gets the
    // celebration.
    if (!_rewardShowed) co_return;
    // Declining and collecting share this flag. Left set, it would end the wait for the collect
    // button at once.
    _continueClicked = false;
  }
  Draw(FullProgress);
  motion.Play("Collected");
  _feedback->Purchase();
  confityGenerator->object.SetActive(true);
  Show(nullptr);
  co_await RealSeconds(Pause);
  Show(collectButton);
  co_await engine::Until([this] { return _continueClicked; });
  confityGenerator->StopEmmit();
}

/// Fills the picture of the bike with colour, slowly at first and then faster.
engine::Routine MotoProgressionViewer::FillPicture() {
  const auto target = static_cast<float>(_report.ProgressAfterAdd);
  float shown = static_cast<float>(_report.ProgressBeforeAdd);
  // `speed` is how many percent of the picture are filled in a second.
  for (float speed = 5; shown != target; speed += 10 * Time::RealDelta()) {
    shown = engine::MoveTowards(shown, target, speed * Time::RealDelta());
    Draw(shown);
    co_await engine::NextFrame();
  }
}

// --- taking the bike for a video

void MotoProgressionViewer::ShowRewardVideo() {
  if (_continueClicked) return;  // another finger has just declined the video
  if (!_ads->IsRewardedVideoReady(TakeMoto)) return _infoPopups->ExplainMissingVideo();
  _ads->ShowRewardedVideo(TakeMoto, this, &MotoProgressionViewer::Collect);
}

void MotoProgressionViewer::Collect() {
  // A repeated callback must not open the bike twice.
  if (std::exchange(_rewardShowed, true)) return;
  // From here on IsMotoCollected is true for callers too, as if the points had filled the picture.
  _report.ProgressAfterAdd = FullProgress;
  _motoProgression->OpenForAd(_report.NextMoto);
}

}  // namespace game
