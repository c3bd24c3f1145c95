// The pixels of a drawn frame. They can be saved to a file or checked by tests.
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
  /// Saves the picture as PNG. Creates the folder if needed. On failure, logs an error and returns
  /// false.
  bool SavePng(const std::filesystem::path& file) const;
  /// Saves the picture as JPG, which gives smaller files for web pages. `quality` is at most 100.
  bool SaveJpg(const std::filesystem::path& file, int quality = 84) const;
};

}  // namespace engine
