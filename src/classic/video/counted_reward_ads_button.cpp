/*
 * Counts watched videos in the archive and trades a full count for a gift. One key names both the
 * saved count and the ad's place. Each tap either takes the gift, starts a video or explains why
 * there is none.
 */
#include "classic/video/counted_reward_ads_button.h"

#include "ads_analytics/ads_service.h"
#include "classic/purse/archive.h"
#include "sound/ui_sound.h"
#include "ui/info_popup_window.h"

namespace classic {

void CountedRewadAdsButton::Constructor(Archive& archive, game::IAdsService& ads,
                                        game::InfoPopups& popups, game::legacy::UISound& sound) {
  _archive = &archive;
  _ads = &ads;
  _popups = &popups;
  _sound = &sound;
}

void CountedRewadAdsButton::OnStart() {
  button->Clicked.Add(this, &CountedRewadAdsButton::Increment);
}

int CountedRewadAdsButton::Count() const {
  return _archive->GetInt(Key());
}

void CountedRewadAdsButton::Increment() {
  if (IsOpened()) {
    // Must live until CounterEnded returns, so that the reset and the listeners' changes are saved
    // as one. Listeners already see a count of 0.
    const auto together = _archive->SaveTogether();
    _archive->SetInt(Key(), 0);
    CounterEnded();
    _sound->Purchased();
  } else if (_ads->IsRewardedVideoReady(Key())) {
    _sound->Click();  // only for the vibration, because the video silences the sound
    _ads->ShowRewardedVideo(Key(), this, &CountedRewadAdsButton::OnAdsShowed);
  } else {
    _popups->ExplainMissingVideo();
  }
  Draw();
}

void CountedRewadAdsButton::OnAdsShowed() {
  // Runs only after a finished video, so a tap alone never raises the count.
  _archive->SetInt(Key(), Count() + 1);
  Draw();
}

void CountedRewadAdsButton::Draw() {
  game::Emphasize(*button, IsOpened());
  if (IsOpened())
    button->label->Say("GET");
  else
    button->label->Say("WATCH {0}/{1}", Count(), targetCount);
}

}  // namespace classic
