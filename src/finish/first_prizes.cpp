/*
 * Compares what the race paid with the lessons in the save and switches on a line for each prize
 * that is still unexplained. HasNews must run before Show, because the active lines are the only
 * record of what is new, and closing the explanation marks exactly those as known.
 */
#include "finish/first_prizes.h"

#include <algorithm>
#include <array>

#include "money/race_reward_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void FirstPrizes::Constructor(IRaceRewardService& reward, PersistenceProgressService& progress,
                              ISaveLoadService& saving) {
  _reward = &reward;
  _progress = &progress;
  _saving = &saving;
}

bool FirstPrizes::HasNews(int points) {
  const auto& lessons = _progress->Player().TutorialsProgress;
  cup->object.SetActive(_reward->Cups() > 0 && !lessons.KnowsCups);
  stars->object.SetActive(_reward->Prestige() > 0 && !lessons.KnowsStars);
  clubPoints->object.SetActive(points > 0 && !lessons.KnowsClubPoints);
  return std::ranges::any_of(std::array{cup, stars, clubPoints},
                             [](const auto& line) { return line->object.IsActiveItself(); });
}

engine::Routine FirstPrizes::Show() {
  object.SetActive(true);
  return WaitForReader();
}

engine::Routine FirstPrizes::WaitForReader() {
  button->Clicked.Add(this, [this] { _isRead = true; });
  co_await engine::Until([this] { return _isRead; });
  auto& lessons = _progress->Player().TutorialsProgress;
  // A line is also hidden when its prize is already known, so a plain assignment would clear that
  // lesson again.
  lessons.KnowsCups |= cup->object.IsActiveItself();
  lessons.KnowsStars |= stars->object.IsActiveItself();
  lessons.KnowsClubPoints |= clubPoints->object.IsActiveItself();
  _saving->SaveProgress();
}

}  // namespace game
