// Shows which button of a row is chosen, by giving it a brighter colour.
#pragma once
#include "ui/kit/kit.h"

namespace game {

inline void ShowChosen(LabelButton& button, bool isChosen) {
  button.face->face =
      isChosen ? engine::List{Night5, Color::Hex(0x7C88B4)} : engine::List{Night2, Night3};
  button.label->color = isChosen ? White : Inactive;
}

}  // namespace game
