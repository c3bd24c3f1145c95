// Gems that fly over the screen with the sound of coins. A small gift has one burst, a big gift has
// a rain of gems.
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
  int size = 50;          // number of gems in one burst
  float rainTime = 2.5f;  // s that the rain of gems lasts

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
    float side = 80, firstSide = 80;  // size now and at the start, units
    float growth = 0;                 // share of the way to the largest size, per second
    float haste = 1;                  // factor on the speed; ends at 1 in a burst, at 10 in a rain
    float fall = 0;                   // falling speed, units/s
    float life = 0, lifeTime = 1;     // s in a burst; in a rain, units over which the gem fades
    bool hasFlash = false;            // ends with a flash
    float alpha = 1;
  };
  struct Flash {
    engine::Vector2 position;
    float size, life;
  };
  Gem Burst() const;
  Gem Drop() const;
  void Send(int count);
  /// Shows a flash where a falling gem ends.
  void Flare(engine::Vector2 place);
  void Move(Gem& gem, float seconds) const;

  game::legacy::UISound* _sound = nullptr;
  std::vector<Gem> _gems;
  std::vector<Flash> _flashes;
  int _left = 0;         // gems of the burst that have not started yet
  int _most = 0;         // highest number of gems in the next wave of rain
  float _rains = 0;      // s until the rain ends
  float _untilNext = 0;  // s until the next gems
};

}  // namespace classic
