// Shapes with straight sides for the user interface. They are sharp at every size.
#pragma once
#include <vector>

#include "engine/ui/rectangle.h"

namespace engine {

/// A plate with cut corners and bevelled edges, for buttons, panels and badges. The plate has the
/// colour of the rectangle, or the colours in `face`.
class Slab : public Rectangle {
 public:
  enum class Outline : uint8_t {
    Cut,    // all corners cut at 45 degrees
    Plate,  // like a racing number plate: narrower at the bottom
  };
  Outline outline = Outline::Cut;
  float cut = 32;           // units cut off at each corner
  float bevel = 0;          // width of the bevelled edge, units
  Brush::Light light;       // colours of the bevel
  std::vector<Color> face;  // bottom and top colour; if empty, the rectangle's colour is used
  float fold = 0;           // opacity of the white shine on the upper part of the plate
  float shadow = 0;         // units between the plate and its shadow
  Color shadowColor = Color::Hex(0x060A16, 0.5f);
  float glass = 0;  // opacity of the blurred scene behind the plate
  float glow = 0;   // brightness of the light along the upper edge
  Color glowColor = Color::Hex(0xFF8A4C);

 protected:
  void Paint(Brush& brush) const override;
};

/// A ring made of straight pieces. It fills clockwise from `start`, and `fill` says how far.
class Ring : public Rectangle {
 public:
  float width = 24;  // units, from the outer edge inward
  int pieces = 24;   // number of pieces in a full circle, at most 62
  float gap = 4;     // units between two pieces; if below 0, the pieces touch
  // Only the part between these two shares of the ring is drawn, for example one zone of a dial.
  float from = 0, to = 1;
  float start = 0;  // where the ring starts, in degrees clockwise from the bottom
  float whole = 1;  // share of the circle that a `fill` of 1 covers, such as 0.5 for half a circle
  float edge = 0;   // units; width of the outer edge that has the colour `edgeColor`
  Color edgeColor;

 protected:
  void Paint(Brush& brush) const override;
};

/// A bar made of dashes. `fill` is the share of the bar in the rectangle's colour. The rest has the
/// colour `empty`.
class Dashes : public Rectangle {
 public:
  int count = 20;
  float gap = 6;
  Color empty = Color::Hex(0x2A3557);
  bool isUpright = false;  // true to fill from the bottom instead of from the left

 protected:
  void Paint(Brush& brush) const override;
};

}  // namespace engine
