// A noise texture that repeats without a seam. Puddles, grit, waves and clouds all use it.
#pragma once
#include "engine/render/gl.h"

namespace engine {

/// Creates the texture. Its channels from coarse to fine are r (patches), b, g (grit) and a.
gl::Texture MakeGrain();
/// Starts computing the texture in another thread, so that MakeGrain does not have to wait.
void BeginGrain();

}  // namespace engine
