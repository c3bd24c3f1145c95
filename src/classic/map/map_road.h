// The road on the map. It runs from the lower edge of the screen to the horizon, with the levels
// along it. It moves when the player selects another level or drags it.
#pragma once
#include "engine/ui/ui.h"

namespace classic {

class MapRoad final : public engine::Rectangle {
 public:
  enum class Land { Coast, Desert, City, Hills };
  Land land = Land::Coast;  // landscape in front of the sky

  /// Number of the selected level. Has a fraction while the road moves between two levels.
  float position = 0;
  /// Moves the road with the finger, but not beyond the level `last`.
  void Follow(const engine::Touch& touch, int last);

  struct Spot {
    engine::Vector2 foot{0, 0};  // lower end of the level's sign on the screen
    float size = 1;              // scale of the sign; 1 for the selected level
    float alpha = 1;
  };
  /// Returns the place and size of a level's sign. The level comes `ahead` levels after the
  /// selected one.
  static Spot SpotOf(float ahead);

  static constexpr float Horizon = 1790;  // height of the horizon on the screen, units
  static constexpr float Ground = 1010;   // height from the road's near end to the horizon, units

 protected:
  void Paint(engine::Brush& brush) const override;

 private:
  void PaintLand(engine::Brush& brush) const;
  void PaintRocks(engine::Brush& brush) const;
  void PaintRoad(engine::Brush& brush) const;
};

/// A page with a map. The player can drag its road. When the finger lifts, the road returns to the
/// selected level.
class MapPage : public engine::Component, public engine::ITouched {
 public:
  engine::Ref<MapRoad> road;  // set by the template

  void OnRelease(const engine::Touch&) override { _isDragged = false; }
  void OnCancel() override { _isDragged = false; }
  bool WantsDrag(engine::Vector2 way) override { return std::abs(way.y) > std::abs(way.x); }

 protected:
  void Drag(const engine::Touch& touch, int lastLevel);
  /// Moves the road toward a level. A higher `speed` is faster, 1/s.
  void MoveTo(int level, float speed);

 private:
  bool _isDragged = false;
};

}  // namespace classic
