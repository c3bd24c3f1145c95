// Asks the player to rate the game when the publisher's SDK requests it. Reports the rating to
// analytics. If the player chooses "Not now", reports nothing.
#pragma once

#include "ui/window_base.h"

namespace game {

class RatingQuestion final : public WindowBase {
 public:
  // Time for which the chosen stars stay visible before the window closes, s.
  static constexpr double ThanksTime = 0.9;

  // --- set by the template
  std::vector<engine::Ref<engine::Button>> stars;  // five buttons, for one star to five stars
  // The star in each button. Chosen stars get the colour `lit`.
  std::vector<engine::Ref<engine::Image>> lights;
  engine::Color lit;

 protected:
  void Initialize() override;

 private:
  engine::Routine Rate(int count);

  bool _isAnswered = false;
};

}  // namespace game
