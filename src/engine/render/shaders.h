// Shader code that several shaders share. The rest of each shader is in the file that uses it.
#pragma once
#include <string>

namespace engine::shaders {

/// Values of the current frame (see Frame), and functions to store colours.
extern const std::string Common;
/// Lighting of surfaces. Include it after Common.
extern const std::string Lighting;

}  // namespace engine::shaders
