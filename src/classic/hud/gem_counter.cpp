#include "classic/hud/gem_counter.h"

#include <fmt/format.h>

#include "classic/pickups/coin_counter.h"
#include "classic/purse/run_reward.h"
#include "ui/text_count_renderer.h"

namespace classic {

void GemCnt_Renderer::Constructor(RunReward& reward, CoinCounter& gems) {
  _reward = &reward;
  gems.CountMultiplied.Add(this, &GemCnt_Renderer::MultiplierAddAnimation);
}

int GemCnt_Renderer::GemsCnt() const {
  const auto& earned = _reward->earned;
  return earned.gems + earned.overtakes + earned.nearMisses;
}

engine::Routine GemCnt_Renderer::StartDraw() {
  constexpr game::CountStep Steps[]{{10000, 5000}, {1000, 1000}, {500, 100}, {250, 50},
                                    {50, 10},      {25, 5},      {10, 2},    {0, 1}};
  int shown = GemsCnt();
  text->text = std::to_string(shown);
  for (;;) {
    co_await engine::Until([&] { return GemsCnt() != shown; });
    if (!animator.IsPlaying("GemUI_Multipler")) animator.Play("GemUI_Add");
    for (engine::Rhythm steps(1 / 30., true); GemsCnt() != shown;) {
      shown = game::NextCount(shown, GemsCnt(), Steps);
      text->text = std::to_string(shown);
      co_await steps.Next();
    }
  }
}

void GemCnt_Renderer::MultiplierAddAnimation(int gems) {
  multiplier->text = fmt::format("+{}", gems);
  animator.Play("GemUI_Multipler");
}

void TicketCnt_Renderer::Constructor(CoinCounter& counter) {
  counter.TicketTaken.Add(this, [this](int tickets) {
    all->object.SetActive(true);
    text->text = std::to_string(tickets);
    animator.Play("Add");
  });
}

}  // namespace classic
