// Explains cups, stars and club points when the player wins the first of each. Appears when the
// money is in the purse. The saved progress remembers which ones the player knows.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class IRaceRewardService;
class ISaveLoadService;
class PersistenceProgressService;

class FirstPrizes : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> cup, stars, clubPoints;  // one line of text for each kind of prize
  engine::Ref<engine::Button> button;                     // closes the explanation

  void Constructor(IRaceRewardService& reward, PersistenceProgressService& progress,
                   ISaveLoadService& saving);

  /// True if the player won one of these for the first time. `points` are the points for the next
  /// club.
  bool HasNews(int points);
  /// Shows the explanation until the player closes it.
  engine::Routine Show();

 private:
  engine::Routine WaitForReader();

  IRaceRewardService* _reward = nullptr;
  PersistenceProgressService* _progress = nullptr;
  ISaveLoadService* _saving = nullptr;
  bool _isRead = false;
};

}  // namespace game
