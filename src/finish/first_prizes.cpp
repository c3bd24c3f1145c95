#include "finish/first_prizes.h"

#include <algorithm>
#include <array>

#include "money/race_reward_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void FirstPrizes::Constructor(IRaceRewardService& reward, PersistenceProgressService& progress) {
  _reward = &reward;
  _progress = &progress;
}

bool FirstPrizes::HasNews(int points) {
  const auto& owned = _progress->Player().Progress;
  const auto isFirst = [](int won, int all) { return won > 0 && won == all; };
  cup->object.SetActive(isFirst(_reward->Cups(), owned.Cup));
  stars->object.SetActive(isFirst(_reward->Prestige(), owned.Prestige));
  clubPoints->object.SetActive(isFirst(points, owned.ClubPoints));
  return std::ranges::any_of(std::array{cup, stars, clubPoints},
                             [](const auto& line) { return line->object.IsActiveItself(); });
}

engine::Routine FirstPrizes::Show() {
  object.SetActive(true);
  return WaitForReader();
}

engine::Routine FirstPrizes::WaitForReader() {
  constexpr double ReadingTime = 8;  // s; then it goes on by itself
  button->Clicked.Add(this, [this] { _isRead = true; });
  const double end = engine::Time::RealNow() + ReadingTime;
  co_await engine::Until([this, end] { return _isRead || engine::Time::RealNow() > end; });
}

}  // namespace game
