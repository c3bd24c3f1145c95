// The one pattern behind puddles, grit, waves and clouds: it repeats without a seam.
#pragma once
#include "engine/render/gl.h"

namespace engine {

/// r: wide patches, g: fine grit, b: something between, a: the finest.
gl::Texture MakeGrain();
/// Has a thread work it out meanwhile, for whoever soon makes the first.
void BeginGrain();

}  // namespace engine
