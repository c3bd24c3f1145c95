// Places the gems of a bonus level in rows of ten. Each row is on the lane next to that of the
// previous row.
#pragma once
#include <vector>

#include "classic/levels/accident.h"
#include "engine/math.h"

namespace classic {

/// Returns a place for each gem: x, and metres from the start of the level.
std::vector<engine::Vector2> GemRows(const Accident& level);

}  // namespace classic
