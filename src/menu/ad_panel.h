// Shows an ad: a poster that fills the screen, the remaining seconds, and a button to close it. The
// posters are not real ads but show places of the game.
#pragma once
#include <string>
#include <vector>

#include "ui/window_base.h"

namespace engine {
class Ads;
}

namespace game {

class AdPanel final : public WindowBase {
 public:
  struct Poster {
    engine::Sprite picture;
    std::string title;
    std::string line;
  };

  // --- set by the template
  std::vector<Poster> posters;  // shown one after another
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Text> title;
  engine::Ref<engine::Text> line;
  engine::Ref<engine::Text> secondsLeft;
  engine::Ref<engine::Ring> timeLeft;
  // Text that promises a reward. Hidden if the ad has none.
  engine::Ref<engine::Text> reward;
  engine::Ref<engine::Button> giveUp;

  /// Number of ads shown before this one. It decides which poster appears. Set it right after the
  /// window has opened.
  size_t number = 0;

  void Constructor(engine::Ads& ads) { _ads = &ads; }

 protected:
  void Initialize() override;
  void OnLateUpdate() override;

 private:
  void GiveUp();

  engine::Ads* _ads = nullptr;
};

}  // namespace game
