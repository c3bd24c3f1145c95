// The colours of the interface and their meaning.
#pragma once
#include "engine/math.h"

namespace game {

using engine::Color;

/// The colour of the player, the main button and an excellent start.
inline constexpr Color Accent = Color::Hex(0xAAFA14);
inline constexpr Color Ink = Color::Hex(0x0E1606);  // text on the accent colour

// Dark blue for backgrounds, from the darkest to the lightest.
inline constexpr Color Night = Color::Hex(0x060A16);
inline constexpr Color Night2 = Color::Hex(0x0D1325);
inline constexpr Color Night3 = Color::Hex(0x18203A);
inline constexpr Color Night4 = Color::Hex(0x2A3557);
inline constexpr Color Night5 = Color::Hex(0x3D4A73);

inline constexpr Color White = Color::Hex(0xF6F1E6);
inline constexpr Color Second = Color::Hex(0xB4BCD2);
inline constexpr Color Inactive = Color::Hex(0x7F89A6);
inline constexpr Color Rival = Color::Hex(0xE9E6DD);

inline constexpr Color Money = Color::Hex(0xFFC247);  // used only for money
// Colour of a price that the player cannot pay.
inline constexpr Color TooDear = Color::Hex(0xE62626);
inline constexpr Color Danger = Color::Hex(0xFF4B00);
inline constexpr Color GoodStart = Color::Hex(0xF0D200);

/// The dark outline of letters over the bright horizon.
inline constexpr Color Outline = Color::Hex(0x060A16, 0.8f);

// Distances in units. The screen is 1440 units wide.
inline constexpr float Margin = 72;  // from the edge of the screen to the elements
inline constexpr float Gap = 24;     // between two buttons

}  // namespace game
