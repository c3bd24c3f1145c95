// Whoever wins his first cup, his first stars or the first points for a club is told what they are
// good for: a line for each, once the money is in the purse. The save remembers what he knows.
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
  engine::Ref<engine::Rectangle> cup, stars, clubPoints;  // the lines
  engine::Ref<engine::Button> button;                     // he has read it

  void Constructor(IRaceRewardService& reward, PersistenceProgressService& progress,
                   ISaveLoadService& saving);

  /// Something was won for the first time. `points` are those for the next club.
  bool HasNews(int points);
  /// Until he has read it.
  engine::Routine Show();

 private:
  engine::Routine WaitForReader();

  IRaceRewardService* _reward = nullptr;
  PersistenceProgressService* _progress = nullptr;
  ISaveLoadService* _saving = nullptr;
  bool _isRead = false;
};

}  // namespace game
