// Shows an ad: a poster over the whole screen, the remaining seconds, and a button to close it. The
// player can't press anything behind the ad. The posters are not real ads. They show places of the
// game.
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
  engine::Ref<engine::Text> reward;  // tells the player that there is a reward at the end
  engine::Ref<engine::Button> giveUp;

  /// Number of ads shown so far. It selects the poster. Set it right after the window has opened.
  size_t number = 0;

  void Constructor(engine::Ads& ads) { _ads = &ads; }

 protected:
  void Initialize() override;
  void OnUpdate() override;

 private:
  void GiveUp();

  engine::Ads* _ads = nullptr;
};

}  // namespace game
