// A soft spot without an edge: a light, or the dark behind figures.
#pragma once
#include "engine/ui/rectangle.h"

namespace game {

class Glow : public engine::Rectangle {
 protected:
  void Paint(engine::Brush& brush) const override;
};

}  // namespace game
