#include "engine/render/grain.h"

#include <future>

namespace engine {
namespace {

constexpr int Size = 256;

uint32_t Mix(uint32_t x) {
  x = (x ^ 61) ^ (x >> 16);
  x *= 9;
  x ^= x >> 4;
  x *= 0x27d4eb2d;
  return x ^ (x >> 15);
}

/// Returns the height of a random, smooth landscape at this point. `cells` is the number of hills
/// in each direction.
float Waves(float x, float y, int cells, uint32_t seed) {
  const float gx = x * cells, gy = y * cells;
  const int ix = int(gx), iy = int(gy);
  const auto height = [&](int cx, int cy) {
    return float(Mix(uint32_t(cx % cells) + uint32_t(cy % cells) * 4096u + seed * 7919u) & 0xFFFF) /
           65535.f;
  };
  const auto smooth = [](float t) { return t * t * (3 - 2 * t); };
  const float tx = smooth(gx - ix), ty = smooth(gy - iy);
  const float low = height(ix, iy) * (1 - tx) + height(ix + 1, iy) * tx;
  const float high = height(ix, iy + 1) * (1 - tx) + height(ix + 1, iy + 1) * tx;
  return low * (1 - ty) + high * ty;
}

float Layers(float x, float y, int cells, int layers, uint32_t seed) {
  float sum = 0, share = 0.5f, all = 0;
  for (int i = 0; i < layers; ++i) {
    sum += share * Waves(x, y, cells << i, seed + uint32_t(i));
    all += share;
    share *= 0.55f;
  }
  return sum / all;
}

std::vector<uint8_t> MakePixels() {
  std::vector<uint8_t> pixels;
  pixels.reserve(size_t(Size) * Size * 4);
  for (int y = 0; y < Size; ++y)
    for (int x = 0; x < Size; ++x) {
      const float u = float(x) / Size, v = float(y) / Size;
      const float values[] = {Layers(u, v, 4, 5, 1), Layers(u, v, 32, 3, 11),
                              Layers(u, v, 12, 3, 21), Layers(u, v, 64, 2, 31)};
      // Spreads the values over the full range, because averaged values are all near the middle.
      for (const float value : values)
        pixels.push_back(uint8_t(std::lround(Clamp01((value - 0.5f) * 1.6f + 0.5f) * 255)));
    }
  return pixels;
}

/// Returns the pixels. Computes them only at the first call, because every change of the quality
/// settings creates the texture again.
const std::vector<uint8_t>& Pixels() {
  static const std::vector<uint8_t> pixels = MakePixels();
  return pixels;
}

}  // namespace

void BeginGrain() {
  static const std::future<void> work = std::async(std::launch::async, [] { Pixels(); });
}

gl::Texture MakeGrain() {
  return gl::Texture(Size, Size, {.repeats = true, .hasSmaller = true}, Pixels().data());
}

}  // namespace engine
