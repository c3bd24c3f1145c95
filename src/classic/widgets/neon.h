// The neon colours of the classic game.
#pragma once
#include "engine/math.h"

namespace classic {

inline constexpr engine::Color Neon = engine::Color::Hex(0xA45CFF);
inline constexpr engine::Color NeonCore = engine::Color::Hex(0xF0DCFF);

}  // namespace classic
