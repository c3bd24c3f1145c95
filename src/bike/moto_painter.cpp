#include "bike/moto_painter.h"

#include "bike/rival_colors.h"

namespace game {

void MotoPainter::InitializePlayer() {
  material->Set(engine::PaintSlot::Rider, PlayerColor);
}

void MotoPainter::InitializeRival(int seed) {
  material->Set(engine::PaintSlot::Rider, RivalColor(seed));
  // The first bike shows the player's number. For a rival, it is painted over.
  material->Set(engine::PaintSlot::Panels, engine::Color::Hex(0xE9E3D6));
}

}  // namespace game
