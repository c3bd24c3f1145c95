/*
 * Both components react to GemsLossed: one hides gem objects by the share lost, the other sets the
 * time until which OnUpdate lets the spray emit.
 */
#include "classic/heist/safe_views.h"

namespace classic {

void GemAmountPresenter::OnStart() {
  safe->GemsLossed.Add(this, [this](int, float) { Present(safe->CurrentGems, safe->TotalGems); });
  Present(safe->CurrentGems, safe->TotalGems);
}

void GemAmountPresenter::Present(int current, int max) {
  const float gone = max > 0 ? 1 - static_cast<float>(current) / static_cast<float>(max) : 1;
  // Rounds down: with 10 objects and 26 of 100 gems lost, 2 are hidden.
  const auto hidden = static_cast<size_t>(gone * static_cast<float>(gems.size()));
  for (size_t i = 0; i < gems.size(); ++i) gems[i]->SetActive(i >= hidden);
}

void LossGemsVisualizer::OnStart() {
  safe->GemsLossed.Add(this, [this](int loss, float) {
    constexpr float ShortestSpray = 0.25f;  // s
    _endTime =
        engine::Time::Now() + std::max(ShortestSpray, static_cast<float>(loss) / lossForASecond);
    spray->Play();
  });
}

}  // namespace classic
