// Colours and numbers by which players tell riders apart. Only the player is green. Rivals have
// cold colours, and each bike has the colour of its rider. Up close, players can read the number on
// a rider's back.
#pragma once
#include <array>

#include "engine/math.h"

namespace game {

inline constexpr engine::Color PlayerColor = engine::Color::Hex(0xAAFA14);

/// Returns a rival's colour. `seed` is the rival's PersonageSeed.
inline engine::Color RivalColor(int seed) {
  static constexpr std::array Colors{engine::Color::Hex(0x3F6BFF), engine::Color::Hex(0x2FC8F0),
                                     engine::Color::Hex(0x9A5CFF), engine::Color::Hex(0xC4E2FF)};
  return Colors[static_cast<size_t>(seed < 0 ? 0 : seed) % Colors.size()];
}

inline constexpr int PlayerNumber = 7;

/// Returns a rival's number, from 10 to 98.
inline int RivalNumber(int seed) {
  return 10 + (seed < 0 ? 0 : seed) % 89;
}

/// The colours and the number of a rider. Only these differ between riders in the same clothes.
struct RiderLook {
  engine::Color color;  // colour of helmet, clothes and bike
  int number;           // two-digit number on the rider's back
  engine::Color skin, hair;
  engine::Color crown;  // the stripe on the back of the helmet
};

inline constexpr RiderLook PlayerLook{PlayerColor, PlayerNumber, engine::Color::Hex(0xB9805E),
                                      engine::Color::Hex(0x3A2630), engine::Color::Hex(0x171C2E)};

inline RiderLook RivalLook(int seed) {
  using engine::Color;
  static constexpr std::array Skins{Color::Hex(0xE0AC88), Color::Hex(0x8A5A3E),
                                    Color::Hex(0xC68E66), Color::Hex(0x5C3A2A),
                                    Color::Hex(0xF0C4A4)};
  static constexpr std::array Hairs{Color::Hex(0x2A1C1E), Color::Hex(0xC9A05A),
                                    Color::Hex(0x7A3A22)};
  static constexpr std::array Crowns{Color::Hex(0x171C2E), Color::Hex(0xE9E3D6),
                                     Color::Hex(0xC08A45)};
  const auto from = static_cast<size_t>(seed < 0 ? 0 : seed);
  return {RivalColor(seed), RivalNumber(seed), Skins[from % Skins.size()],
          Hairs[from % Hairs.size()], Crowns[from / 2 % Crowns.size()]};
}

}  // namespace game
