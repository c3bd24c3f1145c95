// What is seen of an advertisement: a poster over the whole screen, the seconds that are left, and
// a way out. It takes every touch, so nothing behind it can be pressed. Nobody pays for these
// posters: they show places of the game's own coast.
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
  std::vector<Poster> posters;  // one after the other
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Text> title;
  engine::Ref<engine::Text> line;
  engine::Ref<engine::Text> secondsLeft;
  engine::Ref<engine::Ring> timeLeft;
  engine::Ref<engine::Text> reward;  // says that one comes at the end
  engine::Ref<engine::Button> giveUp;

  /// Told right after it opened: the how manieth advertisement this is.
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
