// Asks the player to rate the game when the publisher's SDK requests it. Reports the rating to
// analytics. If the player chooses "Not now", reports nothing.
#pragma once
#include <vector>

#include "ui/window_base.h"

namespace engine {
class Analytics;
}

namespace game {

class RatingQuestion final : public WindowBase {
 public:
  static constexpr double ThanksTime = 0.9;  // time for which the chosen stars stay visible, s

  // --- set by the template; the button that closes the window says "not now"
  std::vector<engine::Ref<engine::Button>> stars;  // buttons for one star to five stars
  std::vector<engine::Ref<engine::Image>> lights;  // one in each star
  engine::Color lit;

  void Constructor(engine::Analytics& analytics) { _analytics = &analytics; }

 protected:
  void Initialize() override;

 private:
  engine::Routine Rate(int count);

  engine::Analytics* _analytics = nullptr;
  bool _isAnswered = false;
};

}  // namespace game
