// Shader code that several shaders share. The rest of each shader is in the file that uses it.
#pragma once
#include <string>

namespace engine::shaders {

/// Code for every shader: the values of the current frame (see Frame), and functions that turn
/// light into the colours of a texture and back.
extern const std::string Common;
/// Code that lights surfaces. Must stand after Common in a shader.
extern const std::string Lighting;

}  // namespace engine::shaders
