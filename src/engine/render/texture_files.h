// Loads textures from image files. Other threads can read the files in advance, so that the game
// does not wait for them.
#pragma once
#include <filesystem>
#include <memory>

#include "engine/render/gl.h"

namespace engine::gl {

/// Loads an image file as a texture with 1 or 4 channels. Multiplies colours by opacity. Throws if
/// the file cannot be read.
Texture LoadTexture(const std::filesystem::path& file, int channels, bool hasSmaller);
/// Throws if the image file cannot be read. Works without an OpenGL context.
void CheckImage(const std::filesystem::path& file);
/// Starts reading an image file in another thread, so that LoadTexture does not have to wait. Works
/// without an OpenGL context.
void ReadAhead(const std::filesystem::path& file, int channels);
/// True if another thread has read the file. If no thread is reading it yet, starts one.
bool HasRead(const std::filesystem::path& file, int channels);
/// Loads a texture that several owners share, such as an atlas. The file is read only once.
std::shared_ptr<const Texture> ShareTexture(const std::filesystem::path& file, int channels,
                                            bool hasSmaller);

}  // namespace engine::gl
