// Shapes made of straight cuts, sharp at every size.
#pragma once
#include "engine/ui/rectangle.h"

namespace engine {

/// A plate with cut corners and bevelled edges: buttons, panels, badges. Its face has the
/// rectangle's colour, unless it has two of its own.
class Slab : public Rectangle {
 public:
  enum class Outline : uint8_t {
    Cut,    // all corners cut at 45°
    Plate,  // a start number: the lower part tapers to 0.6 of the width
  };
  Outline outline = Outline::Cut;
  float cut = 32;
  float bevel = 0;
  Brush::Light light;       // of the bevel
  std::vector<Color> face;  // two: bottom and top; none: the rectangle's colour
  float fold = 0;           // opacity of the white above a fold across the face
  float shadow = 0;         // how far its shadow falls
  Color shadowColor = Color::Hex(0x060A16, 0.5f);
  float glass = 0;  // opacity of the blurred scene behind the face
  float glow = 0;   // a light along the upper edge
  Color glowColor = Color::Hex(0xFF8A4C);

 protected:
  void Paint(Brush& brush) const override;
};

/// A ring of straight pieces. `fill` cuts it, clockwise from `start`, as a share of the whole
/// circle, also when it has pieces only between `from` and `to`.
class Ring : public Rectangle {
 public:
  float width = 24;  // inward from the edge of the box
  int pieces = 24;   // in a whole circle, at most 62
  float gap = 4;     // units between two pieces; below 0 they make one
  float from = 0, to = 1;
  float start = 0;  // degrees clockwise from below
  float whole = 1;  // how much of the circle a fill of 1 is: 0.5 for a half one
  float edge = 0;   // width of an outer edge in another colour
  Color edgeColor;

 protected:
  void Paint(Brush& brush) const override;
};

/// Dashes in a row; `fill` cuts them anywhere, and the rest has the colour `empty`.
class Dashes : public Rectangle {
 public:
  int count = 20;
  float gap = 6;
  Color empty = Color::Hex(0x2A3557);
  bool isUpright = false;  // fills from below

 protected:
  void Paint(Brush& brush) const override;
};

}  // namespace engine
