// A noise texture that repeats without a seam. Puddles, grit, waves and clouds all use it.
#pragma once
#include "engine/render/gl.h"

namespace engine {

/// Channels from coarse to fine: r (patches), b, g (grit), a.
gl::Texture MakeGrain();
/// Starts computing the texture in another thread, so that MakeGrain does not have to wait.
void BeginGrain();

}  // namespace engine
