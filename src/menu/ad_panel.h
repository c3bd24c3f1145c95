// Shows an advertisement: a poster over the whole screen, the seconds left, and a button to leave.
// It takes all touches, so that nothing behind it can be pressed. The posters are no real adverts.
// They show places of the game.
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
  std::vector<Poster> posters;  // shown in turn
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Text> title;
  engine::Ref<engine::Text> line;
  engine::Ref<engine::Text> secondsLeft;
  engine::Ref<engine::Ring> timeLeft;
  engine::Ref<engine::Text> reward;  // says that there is a reward at the end
  engine::Ref<engine::Button> giveUp;

  /// Number of advertisements shown so far. Selects the poster. Set it right after the window
  /// opened.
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
