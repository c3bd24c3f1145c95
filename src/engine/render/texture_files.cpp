/*
 * Turns image files into textures in two steps: decoding, which needs no OpenGL and may run in
 * another thread, and the upload in LoadTexture. Decoded pixels wait in one map, keyed by path and
 * channel count, so a read in advance helps only if both match. The map has no lock, so only one
 * thread may use the functions that reach it.
 */
#include "engine/render/texture_files.h"

#include <fmt/format.h>
#include <stb_image.h>

#include <chrono>
#include <future>
#include <map>
#include <stdexcept>
#include <string>
#include <tuple>
#include <utility>

namespace engine::gl {

namespace {

struct FilePixels {
  int width = 0, height = 0;
  std::unique_ptr<stbi_uc, void (*)(void*)> pixels{nullptr, &stbi_image_free};
};

/// Throws if the file cannot be read.
FilePixels ReadPixels(const std::filesystem::path& file, int channels) {
  FilePixels read;
  int found = 0;
  read.pixels.reset(stbi_load(file.c_str(), &read.width, &read.height, &found, channels));
  if (!read.pixels)
    throw std::runtime_error(
        fmt::format("the picture {} cannot be read: {}", file.string(), stbi_failure_reason()));
  if (channels == 4 && found % 2 == 0)
    // Multiplies the colours by the opacity. Only images with 2 or 4 channels have an opacity.
    for (int i = 0; i < read.width * read.height; ++i) {
      stbi_uc* pixel = read.pixels.get() + size_t(i) * 4;
      // Adding 127 rounds to the nearest value: colour 100 with opacity 130 gives 13127 / 255 =
      // 51, not 50.
      for (int c = 0; c < 3; ++c)
        pixel[c] = static_cast<stbi_uc>((pixel[c] * pixel[3] + 127) / 255);
    }
  return read;
}

using FileAndChannels = std::pair<std::filesystem::path, int>;

/// Image files that other threads are loading. An image stays in this list until it is used.
std::map<FileAndChannels, std::future<FilePixels>>& ReadMeanwhile() {
  static std::map<FileAndChannels, std::future<FilePixels>> all;
  return all;
}

}  // namespace

void CheckImage(const std::filesystem::path& file) {
  ReadPixels(file, 4);
}

void ReadAhead(const std::filesystem::path& file, int channels) {
  // Replacing an entry whose thread is still reading waits for that thread, because futures from
  // std::async block when they are released.
  ReadMeanwhile()[{file, channels}] = std::async(std::launch::async, ReadPixels, file, channels);
}

bool HasRead(const std::filesystem::path& file, int channels) {
  const auto known = ReadMeanwhile().find({file, channels});
  if (known != ReadMeanwhile().end())
    return known->second.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  ReadAhead(file, channels);
  return false;
}

Texture LoadTexture(const std::filesystem::path& file, int channels, bool hasSmaller) {
  // Takes the entry out of the map, so a second load reads the file again.
  auto ahead = ReadMeanwhile().extract({file, channels});
  const FilePixels read = ahead ? ahead.mapped().get() : ReadPixels(file, channels);
  return {read.width,
          read.height,
          {.format = GLenum(channels == 1 ? GL_R8 : GL_RGBA8), .hasSmaller = hasSmaller},
          read.pixels.get()};
}

std::shared_ptr<const Texture> ShareTexture(const std::filesystem::path& file, int channels,
                                            bool hasSmaller) {
  // Weak pointers let a texture go with its last owner. The next call then loads it again.
  static std::map<std::tuple<std::filesystem::path, int, bool>, std::weak_ptr<const Texture>> held;
  std::weak_ptr<const Texture>& known = held[{file, channels, hasSmaller}];
  if (auto texture = known.lock()) return texture;
  const auto texture = std::make_shared<const Texture>(LoadTexture(file, channels, hasSmaller));
  known = texture;
  return texture;
}

}  // namespace engine::gl
