// The paint of all cars: on the road, beyond the red wall and parked beside the road.
#pragma once
#include <cstdint>

namespace game::car_paint {

// The colours are dull, so that riders stand out.
inline constexpr uint32_t Wine = 0x5E1C34, Ochre = 0xAE7C3C, Slate = 0x3B4A6B, Teal = 0x2C5A66,
                          Bone = 0xE9E3D6;

/// Strength of the evening light on the edges of cars. See engine::Material::rim.
inline constexpr float EdgeLight = 0.9f;

}  // namespace game::car_paint
