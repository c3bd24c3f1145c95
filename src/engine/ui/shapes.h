// Shapes with straight sides, sharp at every size.
#pragma once
#include "engine/ui/rectangle.h"

namespace engine {

/// A plate with cut corners and bevelled edges, for buttons, panels and badges. Its face has the
/// colour of the rectangle, or two colours of its own.
class Slab : public Rectangle {
 public:
  enum class Outline : uint8_t {
    Cut,    // all corners cut at 45 degrees
    Plate,  // like a racing number plate: gets narrower toward the bottom, down to 0.6 of the width
  };
  Outline outline = Outline::Cut;
  float cut = 32;
  float bevel = 0;
  Brush::Light light;       // colours of the bevel
  std::vector<Color> face;  // bottom and top colour; empty: the rectangle's colour
  float fold = 0;           // opacity of the white part above the fold
  float shadow = 0;         // units by which its shadow is moved
  Color shadowColor = Color::Hex(0x060A16, 0.5f);
  float glass = 0;  // opacity of the blurred scene behind the plate
  float glow = 0;   // light along the upper edge
  Color glowColor = Color::Hex(0xFF8A4C);

 protected:
  void Paint(Brush& brush) const override;
};

/// A ring made of straight pieces. `fill` shows only a part, clockwise from `start`. It is a share
/// of the whole circle, even if the ring has pieces only between `from` and `to`.
class Ring : public Rectangle {
 public:
  float width = 24;  // units, from the outer edge inward
  int pieces = 24;   // in a full circle, at most 62
  float gap = 4;     // units between two pieces; below 0 they are joined
  float from = 0, to = 1;
  float start = 0;  // degrees clockwise from the bottom
  float whole = 1;  // share of the circle that a `fill` of 1 covers, such as 0.5 for half a circle
  float edge = 0;   // width of an outer edge in another colour
  Color edgeColor;

 protected:
  void Paint(Brush& brush) const override;
};

/// A row of dashes. `fill` gives a part of them the rectangle's colour, and the rest gets the
/// colour `empty`.
class Dashes : public Rectangle {
 public:
  int count = 20;
  float gap = 6;
  Color empty = Color::Hex(0x2A3557);
  bool isUpright = false;  // fills from the bottom instead of the left

 protected:
  void Paint(Brush& brush) const override;
};

}  // namespace engine
