// A soft round spot without an edge. Used as a light, or as a dark background for numbers.
#pragma once
#include "engine/ui/rectangle.h"

namespace game {

class Glow : public engine::Rectangle {
 protected:
  void Paint(engine::Brush& brush) const override;
};

}  // namespace game
