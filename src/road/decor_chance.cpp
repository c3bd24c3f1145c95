/*
 * Draws decor numbers from one shared generator, so each result depends on the seed and on all
 * draws before it.
 */
#include "road/decor_chance.h"

#include <random>

namespace game::decor_chance {

namespace {
std::mt19937 source;
}

void Seed(uint32_t seed) {
  source.seed(seed);
}
float Range(float low, float high) {
  // The shift leaves 24 bits, so the largest draw gives a factor of exactly 1.
  return low + (high - low) * (static_cast<float>(source() >> 8) / 16777215.f);
}
int Range(int low, int high) {
  return low + static_cast<int>(source() % static_cast<uint32_t>(high - low));
}

}  // namespace game::decor_chance
