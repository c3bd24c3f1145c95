// What the texts of several shaders begin with. The rest of each stands beside the pass that it
// draws.
#pragma once
#include <string>

namespace engine::shaders {

/// What all of a picture share, see Frame, and how colours are stored.
extern const std::string Common;
/// How faces are lit, after Common.
extern const std::string Lighting;

}  // namespace engine::shaders
