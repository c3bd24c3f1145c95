// Gems that fly about with the ring of coins: a burst of them for a gift, or a rain for a big one.
//
//   auto& gems = page.Put<UIGemsGenerator>("Gems", {420, 1400, 600, 400});
//   gems.StartGenerator();
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game::legacy {
class UISound;
}

namespace classic {

enum class GeneratorType { Explose, Rain };

class UIGemsGenerator final : public engine::Rectangle {
 public:
  // --- set by the template
  GeneratorType type = GeneratorType::Explose;
  int size = 50;          // gems of one burst; they begin anywhere in this rectangle
  float rainTime = 2.5f;  // s

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }
  void StartGenerator();

 protected:
  void OnDisabled() override;
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  struct Gem {
    engine::Vector2 position{0, 0};   // units, from the pivot
    engine::Vector2 speed{0, 0};      // units/s
    float turn = 0, spin = 0;         // degrees, degrees/s
    float side = 80, firstSide = 80;  // units
    float growth = 0;                 // share of the way to three times its first size, each second
    float haste = 1;                  // factor on its speed; it becomes 1 in a burst, 10 in a rain
    float fall = 0;                   // units/s
    float life = 0, lifeTime = 1;     // s of a burst; units that it fades over in a rain
    bool hasFlash = false;            // it ends with one
    float alpha = 1;
  };
  struct Flash {
    engine::Vector2 position;
    float size, life;
  };
  Gem Burst() const;
  Gem Drop() const;
  void Send(int count);
  /// Where a drop ends.
  void Flare(engine::Vector2 place);
  void Move(Gem& gem, float seconds) const;

  game::legacy::UISound* _sound = nullptr;
  std::vector<Gem> _gems;
  std::vector<Flash> _flashes;
  int _left = 0;         // of the burst
  int _most = 0;         // of the next wave of rain
  float _rains = 0;      // s that it will go on
  float _untilNext = 0;  // s
};

}  // namespace classic
