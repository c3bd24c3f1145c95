/*
 * Encodes a picture as PNG or JPG completely in memory and only then writes the bytes to a file,
 * so both formats share one path for creating the folder and for logging a failure.
 */
#include "engine/device/picture.h"

#include <stb_image_write.h>

#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {

namespace {

// The encoder hands over its output in pieces, so each call must append to the string behind `to`.
void Append(void* to, void* data, int size) {
  static_cast<std::string*>(to)->append(static_cast<const char*>(data), static_cast<size_t>(size));
}

bool Write(const std::filesystem::path& file, const std::string& content) {
  try {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    WriteWholeFile(file, content);
    return true;
  } catch (const std::exception& error) {
    log::Error("the picture was not saved: {}", error.what());
    return false;
  }
}

}  // namespace

bool Picture::SavePng(const std::filesystem::path& file) const {
  std::string png;
  stbi_write_png_to_func(Append, &png, width, height, 3, pixels.data(), width * 3);
  return Write(file, png);
}

bool Picture::SaveJpg(const std::filesystem::path& file, int quality) const {
  std::string jpg;
  stbi_write_jpg_to_func(Append, &jpg, width, height, 3, pixels.data(), quality);
  return Write(file, jpg);
}

}  // namespace engine
