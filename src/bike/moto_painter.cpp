#include "bike/moto_painter.h"

#include "bike/rival_colors.h"

namespace game {

void MotoPainter::InitializePlayer() {
  material->Set(engine::PaintSlot::Rider, PlayerColor);
}

void MotoPainter::InitializeRival(int seed) {
  material->Set(engine::PaintSlot::Rider, RivalColor(seed));
  // The model of the first bike has the player's number on it. This paint covers it on a rival's
  // bike.
  material->Set(engine::PaintSlot::Panels, engine::Color::Hex(0xE9E3D6));
}

}  // namespace game
