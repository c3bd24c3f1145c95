// Draws an amount beside its icon, centred in a box:
//
//   Ref<Text> amount;
//   DrawSum(page, {360, 1910, 720, 232}, Icon::Coin, 172, {.size = 220}, amount);
#pragma once
#include "ui/kit/kit.h"

namespace game {

inline Rectangle& DrawSum(Rectangle& parent, const Box& box, Sprite sign, float size,
                          const engine::Letters& letters, engine::Ref<engine::Text>& amount) {
  auto& sum = parent.Group("Sum", box);
  sum.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = size * 0.2f};
  sum.Draw(sign, {box.x, box.y + (box.height - size) / 2, size, size});
  auto& text = sum.Write("0", {box.x + size, box.y, box.width - size, box.height}, letters);
  text.hugs = true;
  amount = text;
  return sum;
}

}  // namespace game
