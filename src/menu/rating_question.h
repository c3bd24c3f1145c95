// Asks the player how he likes the game, when the publisher's kit wants to know. The answer is a
// report like any other; "not now" is none.
#pragma once
#include <vector>

#include "ui/window_base.h"

namespace engine {
class Analytics;
}

namespace game {

class RatingQuestion final : public WindowBase {
 public:
  static constexpr double ThanksTime = 0.9;  // s, for the stars to be seen

  // --- set by the template; its closing button says "not now"
  std::vector<engine::Ref<engine::Button>> stars;  // from 1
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
