#include "bike/moto_painter.h"

#include "bike/rival_colors.h"

namespace game {

void MotoPainter::InitializePlayer() {
  material->Set(engine::PaintSlot::Rider, PlayerColor);
}

void MotoPainter::InitializeRival(int seed) {
  material->Set(engine::PaintSlot::Rider, RivalColor(seed));
}

}  // namespace game
