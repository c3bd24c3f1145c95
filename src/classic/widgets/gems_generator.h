// Gems that fly over the screen with the sound of coins. A small gift has one burst, a big gift has
// a rain of gems.
//
//   auto& gems = page.Put<UIGemsGenerator>("Gems", {420, 1400, 600, 400});
//   gems.StartGenerator();
#pragma once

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
  float rainTime = 2.5f;  // how long the rain of gems lasts, s

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }
  void StartGenerator();

 protected:
  void OnDisabled() override;
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  struct Gem {
    engine::Vector2 position{0, 0};  // place of the gem, in units from the pivot
    engine::Vector2 speed{0, 0};     // units/s
    float turn = 0;                  // angle of the gem, degrees
    float spin = 0;                  // turning speed, degrees/s
    float side = 80;                 // present width of the gem, units
    float firstSide = 80;            // width at the start, units
    float growth = 0;                // how fast the gem grows to its largest size, 1/s
    // The speed of the gem is multiplied by this. In a burst, it falls to 1, so the gems slow down.
    // In a rain, it rises to 10, so the gems get faster.
    float haste = 1;
    float fall = 0;  // falling speed, units/s
    float life = 0;  // time since the gem of a burst started, s
    // In a burst, how long the gem is visible, s. In a rain, the height over which it fades, units.
    float lifeTime = 1;
    bool hasFlash = false;  // true if the gem ends with a flash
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
  int _gemsLeft = 0;     // gems of the burst that have not started yet
  int _leastGems = 0;    // fewest gems in the next wave of rain; up to twice as many may fall
  float _rainTime = 0;   // time until the rain ends, s
  float _untilNext = 0;  // time until the next gems start, s
};

}  // namespace classic
