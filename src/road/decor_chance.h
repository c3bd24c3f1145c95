// Chance for what is only seen beside the road. It is not the common one: so no decor changes how a
// race goes, and a level looks the same each time.
#pragma once
#include <cstdint>

namespace game::decor_chance {

/// Before a level's decor is laid out.
void Seed(uint32_t seed);
/// Both ends are possible.
float Range(float low, float high);
/// Without the upper end.
int Range(int low, int high);

}  // namespace game::decor_chance
