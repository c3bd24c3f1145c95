/*
 * Turns a tapped star into one analytics report, then closes the window after a short wait.
 */
#include "menu/rating_question.h"

#include "engine/sdk/analytics.h"

namespace game {

void RatingQuestion::Initialize() {
  for (size_t i = 0; i < stars.size(); ++i)
    stars[i]->Clicked.Add(this, [this, count = static_cast<int>(i) + 1] { Rate(count); });
}

engine::Routine RatingQuestion::Rate(int count) {
  // The flag is set at the first tap, so a second tap during the wait reports nothing.
  if (IsClosing() || std::exchange(_isAnswered, true)) co_return;
  for (int i = 0; i < count; ++i) lights[static_cast<size_t>(i)]->color = lit;
  engine::Report("app_rating", count, "", "");
  co_await engine::RealSeconds(ThanksTime);
  CloseWindow();
}

}  // namespace game
