#include "classic/menu/daily_reward.h"

#include "classic/purse/daily_gifts.h"
#include "classic/widgets/currency_renderer.h"
#include "classic/widgets/gems_generator.h"
#include "content/game_factory.h"

namespace classic {

void DailyRewardWindow::Show(int reward, int streak) {
  amount->Show(reward, 0);
  if (streak > 0)
    sentence->Say("{0} days in a row", streak + 1);
  else
    sentence->Say("Come back tomorrow for more");
}

void DailyRewardWindow::Burst() {
  gems->StartGenerator();
}

engine::Task<> DailyRewardCheker::Tell() {
  const auto reward = _gifts->ChargeDailyReward();
  if (!reward) co_return;
  const auto window = (co_await _factory->Create(WindowAddress, object))->Get<DailyRewardWindow>();
  window->Show(*reward, _gifts->Streak());
  co_await engine::Until([&] { return !window; });
}

}  // namespace classic
