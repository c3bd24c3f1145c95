// A noise texture that repeats without a seam. Puddles, grit, waves and clouds all use it.
#pragma once
#include "engine/render/gl.h"

namespace engine {

/// Creates the noise texture. Each colour channel has its own pattern. Red is the coarsest, then
/// come blue and green, and alpha is the finest.
gl::Texture MakeGrain();
/// Starts computing the texture in another thread, so that MakeGrain does not have to wait.
void BeginGrain();

}  // namespace engine
