// Shows which button of a row is chosen, by giving it a brighter colour.
#pragma once
#include "ui/kit/kit.h"

namespace game {

inline void ShowChosen(LabelButton& button, bool isChosen) {
  button.face->face =
      isChosen ? std::vector{Night5, Color::Hex(0x7C88B4)} : std::vector{Night2, Night3};
  button.ink = isChosen ? White : Inactive;
}

}  // namespace game
