// Gems that jump out of a number and fly to this component, while the number counts down.
//
//   auto& gems = page.Put<GemParticle>("Gems", {990, 2330, 80, 80});      // they fly to the purse
//   gems.StartGem(button.ScreenPosition(), 300);
#pragma once

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game::legacy {
class UISound;
}

namespace classic {

class GemParticle final : public engine::Rectangle {
 public:
  // The number that counts down. Set by the template, may be empty. Appears where the gems start
  // and disappears with the last gem.
  engine::Ref<engine::Text> counter;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }
  /// Lets `count` gems fly from `from`, a place on the screen. Meanwhile `counter` counts down from
  /// `amount`. Gems already in flight continue.
  void StartGem(engine::Vector2 from, int amount, int count = 10);

 protected:
  void OnDisabled() override;
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  struct Gem {
    engine::Vector2 position{0, 0};  // place of the gem, in units from this component
    engine::Vector2 direction{0, 0};
    float spring = 0;     // strength of the first jump, in `direction`
    float pull = 1;       // strength of the pull towards the target
    float pullSpeed = 0;  // speed towards the target, units/s
    float turn = 0;       // how far the gem is turned, degrees
    float side = 0;       // width of the gem, units
    float alpha = 0;
    float wait = 0;  // time until the gem starts, s
    bool hasLeft = false;
  };
  void Leave(Gem& gem);
  void Move(Gem& gem, float seconds) const;
  /// Shows how many gems have not started to fly yet.
  void ShowCounter();

  game::legacy::UISound* _sound = nullptr;
  std::vector<Gem> _gems;
  int _amount = 0, _step = 0, _waiting = 0;
  float _flash = 0;  // 1 when a gem has just arrived, then fades to 0
};

}  // namespace classic
