// Who is who, from afar: the player is the only green on the road, each rival has a cold colour.
// Bike and rider wear the same. Nearer one reads the number on his back.
#pragma once
#include <array>

#include "engine/math.h"

namespace game {

inline constexpr engine::Color PlayerColor = engine::Color::Hex(0xAAFA14);

/// `seed` is the rival's PersonageSeed.
inline engine::Color RivalColor(int seed) {
  static constexpr std::array Colors{engine::Color::Hex(0x3F6BFF), engine::Color::Hex(0x2FC8F0),
                                     engine::Color::Hex(0x9A5CFF), engine::Color::Hex(0xC4E2FF)};
  return Colors[static_cast<size_t>(seed < 0 ? 0 : seed) % Colors.size()];
}

inline constexpr int PlayerNumber = 7;

/// 10 to 98.
inline int RivalNumber(int seed) {
  return 10 + (seed < 0 ? 0 : seed) % 89;
}

}  // namespace game
