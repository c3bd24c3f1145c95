// Shows a text such as "+5" beside the rider: the sum of the items that were just collected. The
// text rises and fades. After a crash and at the finish it disappears earlier.
#pragma once
#include "engine/animation/curve.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace engine {
class Graphics;
}

namespace game {

class MotoDeath;
class Race;

class PickCoinsInfoViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::WorldText> countText;
  float lifeTime = 1;                           // s until the text disappears
  engine::Vector3 startOffset{0.95f, 0.7f, 0};  // where the text appears, m from the bike
  // How far the text rises, m. `posCurve` gives the share of this height at each moment.
  engine::Vector3 flyPower{0, 0.7f, 0};
  engine::Curve posCurve{{0, 0}, {1, 1}};
  engine::Curve scaleCurve{{0, 0.6f}, {0.15f, 1.25f}, {0.3f, 1}};
  engine::Curve alphaCurve{{0, 1}, {0.6f, 1}, {1, 0}};

  void Constructor(engine::Graphics& graphics, const Race& race) {
    _graphics = &graphics;
    _race = &race;
  }
  /// Adds `count` to the number in the text and starts the text's animation again.
  void Add(int count);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  engine::Graphics* _graphics = nullptr;
  const Race* _race = nullptr;
  int _nominal = 0;
  float _time = 0;
  engine::Ref<MotoDeath> _death;  // tells whether the rider beside the text has crashed
  float _shown = 1;
};

}  // namespace game
