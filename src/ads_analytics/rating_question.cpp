/*
 * Opens the question when the publisher's kit asks for it, and closes it after a star or "not now"
 * is pressed. _isAsking lets one answer through: the first press clears it, and later presses are
 * ignored while the screen closes.
 */
#include "ads_analytics/rating_question.h"

#include "engine/async/wait.h"
#include "engine/scene/scene.h"
#include "engine/sdk/analytics.h"
#include "engine/sdk/publisher_sdk.h"

namespace game {

void RatingQuestion::OnCreated() {
  screen->SetActive(false);
  _sdk->RatingAsked.Add(this, &RatingQuestion::Ask);
  notNow->Clicked.Add(this, &RatingQuestion::Leave);
  for (size_t i = 0; i < stars.size(); ++i)
    stars[i]->Clicked.Add(this, [this, count = static_cast<int>(i) + 1] { Rate(count); });
}

void RatingQuestion::Ask() {
  // The screen stays active until its closing animation ends, so a request during that time is
  // dropped too.
  if (screen->IsActiveItself()) return;
  Light(0);
  _isAsking = true;
  screen->SetActive(true);
  motion.Play("Open");
}

void RatingQuestion::Rate(int count) {
  if (!_isAsking) return;
  Light(count);
  _analytics->Tell("app_rating", count, "", "");
  _isAsking = false;
  CloseLater(ThanksTime);
}

void RatingQuestion::Leave() {
  if (!_isAsking) return;
  _isAsking = false;
  CloseLater(0);
}

void RatingQuestion::Light(int count) {
  // With a count of 3, lights 0 to 2 are lit and the rest are not.
  for (size_t i = 0; i < lights.size(); ++i)
    lights[i]->color = static_cast<int>(i) < count ? lit : unlit;
}

engine::Routine RatingQuestion::CloseLater(double seconds) {
  co_await engine::RealSeconds(seconds);
  motion.Play("Close");
  co_await engine::Until([this] { return !motion.IsPlaying(); });
  screen->SetActive(false);
}

}  // namespace game
