/*
 * Charges the daily reward and, only if there was one, opens a window that shows it. Tell fills
 * the window and its card, then waits until the window is gone. Burst uses the amount that Show
 * has stored, so Show must come first.
 */
#include "classic/menu/daily_reward.h"

#include <fmt/format.h>

#include "classic/levels/job_manager.h"
#include "classic/purse/daily_gifts.h"
#include "classic/widgets/currency_renderer.h"
#include "classic/widgets/gems_generator.h"
#include "content/game_factory.h"
#include "ui/kit/icons.h"

namespace classic {

// 3 of 12 levels give 0.25. A length of 0 counts as 1, which avoids a division by zero.
float FakeDailyProgressCard::FakeCardValues::NormalizedValue() const {
  return engine::Clamp01(static_cast<float>(Level) / static_cast<float>(std::max(LevelLenght, 1)));
}

void FakeDailyProgressCard::Init(const FakeCardValues& values) {
  dayText->Say("DAY {0}", values.Day);
  weekText->Say("WEEK {0}", values.Week);
  levelsText->text = fmt::format("{}/{}", values.Level, values.LevelLenght);
  levels->fill = values.NormalizedValue();
  giftImage->sprite = values.GiftSprite;
}

void DailyRewardWindow::Show(int reward, int streak) {
  _reward = reward;
  if (streak > 0)
    sentence->Say("{0} days in a row", streak + 1);
  else
    sentence->Say("Come back tomorrow for more");
}

void DailyRewardWindow::Burst() {
  amount->Show(_reward, 0);
  gems->StartGenerator();
}

engine::Task<> DailyRewardCheker::Tell() {
  const auto reward = _gifts->ChargeDailyReward();
  if (!reward) co_return;
  const auto window = (co_await _factory->Create(WindowAddress, object))->Get<DailyRewardWindow>();
  window->Show(*reward, _gifts->Streak());
  const int days = _gifts->Streak();
  // A streak equal to DailyGifts::Week gives day 1 of week 2, as both numbers start at 1.
  window->card->Init({.GiftSprite = game::Icon::Gift,
                      .Day = days % DailyGifts::Week + 1,
                      .Week = days / DailyGifts::Week + 1,
                      .Level = _jobs->Progress() % _jobs->TotalLevels(),
                      .LevelLenght = _jobs->TotalLevels()});
  co_await engine::Until([&] { return !window; });
}

}  // namespace classic
