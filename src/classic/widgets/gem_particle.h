// Gems that spring out of a figure, spin, and fly to where this lies, while the figure counts down.
//
//   auto& gems = page.Put<GemParticle>("Gems", {990, 2330, 80, 80});      // they fly to the purse
//   gems.StartGem(button.ScreenPosition(), 300);
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game::legacy {
class UISound;
}

namespace classic {

class GemParticle final : public engine::Rectangle {
 public:
  // Set by the template: it stands where they come from and is gone with the last one. Or none.
  engine::Ref<engine::Text> counter;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }
  /// `from` is a place of the screen. One that is still flying goes on.
  void StartGem(engine::Vector2 from, int amount, int count = 10);

 protected:
  void OnDisabled() override;
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  struct Gem {
    engine::Vector2 position{0, 0};  // units, from here
    engine::Vector2 direction{0, 0};
    float spring = 0, pull = 1, pullSpeed = 0;  // how hard it is thrown, and drawn here
    float turn = 0, side = 0, alpha = 0;        // degrees, units
    float wait = 0;                             // s until it leaves
    bool hasLeft = false;
  };
  void Leave(Gem& gem);
  void Move(Gem& gem, float seconds) const;
  /// What it still says when so many have left.
  void ShowCounter();

  game::legacy::UISound* _sound = nullptr;
  std::vector<Gem> _gems;
  int _amount = 0, _step = 0, _waiting = 0;
  float _flash = 0;  // 1: one has just arrived
};

}  // namespace classic
