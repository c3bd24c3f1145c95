// Explains what cups, stars and club points are for when the player wins the first of each. Appears
// after the money has been paid. The save remembers what the player has read.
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
  engine::Ref<engine::Rectangle> cup, stars, clubPoints;  // lines that explain these prizes
  engine::Ref<engine::Button> button;                     // closes the explanation

  void Constructor(IRaceRewardService& reward, PersistenceProgressService& progress,
                   ISaveLoadService& saving);

  /// True if the player has just won the first cup, star or club point. `points` is how many club
  /// points this race gave.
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
