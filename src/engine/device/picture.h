// What was drawn, as numbers: for pictures saved to files, and for tests that look.
#pragma once
#include <array>
#include <cstdint>
#include <filesystem>
#include <vector>

namespace engine {

struct Picture {
  int width = 0;
  int height = 0;
  std::vector<uint8_t> pixels;  // red, green, blue, row by row from the top

  std::array<uint8_t, 3> At(int x, int y) const {
    const size_t i = (static_cast<size_t>(y) * width + x) * 3;
    return {pixels.at(i), pixels.at(i + 1), pixels.at(i + 2)};
  }
  /// Makes the folder if it is missing. False and an error line if it cannot be written.
  bool SavePng(const std::filesystem::path& file) const;
  /// Small, for pages to look at: `quality` up to 100.
  bool SaveJpg(const std::filesystem::path& file, int quality = 84) const;
};

}  // namespace engine
