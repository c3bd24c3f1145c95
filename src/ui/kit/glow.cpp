/*
 * Paints the glow as one spot across its local box.
 */
#include "ui/kit/glow.h"

namespace game {

void Glow::Paint(engine::Brush& brush) const {
  brush.Spot(LocalBox(), ShownColor());
}

}  // namespace game
