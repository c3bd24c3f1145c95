// Random numbers for decor beside the road. Decor has its own random numbers, so that it does not
// change how a race goes, and a level looks the same each time.
#pragma once
#include <cstdint>

namespace game::decor_chance {

/// Restarts the random numbers. Call it before a level's decor is laid out.
void Seed(uint32_t seed);
/// Returns a number from `low` to `high`, both included.
float Range(float low, float high);
/// Returns a number from `low` up to `high` - 1.
int Range(int low, int high);

}  // namespace game::decor_chance
