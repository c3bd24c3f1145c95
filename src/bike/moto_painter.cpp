#include "bike/moto_painter.h"

#include "bike/rival_colors.h"

namespace bike {

void MotoPainter::InitializePlayer() {
  material->Set(engine::PaintSlot::Rider, riders::PlayerColor);
}

void MotoPainter::InitializeRival(int seed) {
  material->Set(engine::PaintSlot::Rider, riders::RivalColor(seed));
}

}  // namespace bike
