// What is seen of an advertisement: a poster over the whole screen, the seconds that are left, and
// a way out. It takes every touch, so nothing behind it can be pressed. Nobody pays for these
// posters: they show places of the game's own coast.
#pragma once
#include <string>
#include <vector>

#include "engine/sdk/ads.h"
#include "engine/ui/ui.h"

namespace game {

class AdPanel final : public engine::Component, public engine::IAdView {
 public:
  struct Poster {
    engine::Sprite picture;
    std::string title;
    std::string line;
  };

  // Set by the template.
  std::vector<Poster> posters;  // one after the other
  engine::Ref<engine::SceneObject> screen;
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Text> title;
  engine::Ref<engine::Text> line;
  engine::Ref<engine::Text> secondsLeft;
  engine::Ref<engine::Ring> timeLeft;
  engine::Ref<engine::Text> reward;  // says that one comes at the end
  engine::Ref<engine::Button> giveUp;
  engine::Animation<"Open"> motion;

  void Constructor(engine::Ads& ads) { _ads = &ads; }

  void Open(const engine::Advertisement& advertisement) override;
  void Close() override;

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void GiveUp();

  engine::Ads* _ads = nullptr;
  size_t _next = 0;
};

}  // namespace game
