// Tells whether a build option is switched on in this program.
#pragma once
#include "data/game_static_data.h"
#include "engine/device/facts.h"

namespace game {

inline bool IsOn(OptionActivityStatus option) {
  using enum OptionActivityStatus;
  constexpr bool IsEditor = engine::ThisPlatform == engine::Platform::Editor;
  return option == Both || option == (IsEditor ? Editor : Build);
}

}  // namespace game
