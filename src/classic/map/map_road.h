// The road of the map, from the thumb to the horizon. Levels stand on it one behind the other, and
// it runs on beneath the plates when one goes from level to level.
#pragma once
#include "engine/ui/ui.h"

namespace classic {

class MapRoad final : public engine::Rectangle {
 public:
  enum class Land { Coast, Desert, City, Hills };
  Land land = Land::Coast;  // what stands before the sky

  /// The level that one looks at; between two of them while it runs.
  float position = 0;

  struct Spot {
    engine::Vector2 foot{0, 0};  // on the board
    float size = 1;              // of what stands there: 1 for the one that is looked at
    float alpha = 1;
  };
  /// Where something stands that is so many levels farther.
  static Spot SpotOf(float ahead);

  static constexpr float Horizon = 1790, Ground = 1010;  // units: y, and how far the near end is below

 protected:
  void Paint(engine::Brush& brush) const override;

 private:
  void PaintLand(engine::Brush& brush) const;
  void PaintRocks(engine::Brush& brush) const;
  void PaintRoad(engine::Brush& brush) const;
};

}  // namespace classic
