// The pixels of a frame, for saving it to a file and for tests.
#pragma once
#include <array>
#include <cstdint>
#include <filesystem>
#include <vector>

namespace engine {

struct Picture {
  int width = 0;
  int height = 0;
  std::vector<uint8_t> pixels;  // red, green, blue; rows from the top

  std::array<uint8_t, 3> At(int x, int y) const {
    const size_t i = (static_cast<size_t>(y) * width + x) * 3;
    return {pixels.at(i), pixels.at(i + 1), pixels.at(i + 2)};
  }
  /// Saves the picture and creates the folder if needed. On failure logs an error and returns
  /// false.
  bool SavePng(const std::filesystem::path& file) const;
  /// Saves a smaller file, for web pages. `quality` is at most 100.
  bool SaveJpg(const std::filesystem::path& file, int quality = 84) const;
};

}  // namespace engine
