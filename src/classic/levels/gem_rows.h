// Where the gems of a bonus level lie: rows of ten that go over from one lane to the next.
#pragma once
#include <vector>

#include "classic/levels/accident.h"
#include "engine/math.h"

namespace classic {

/// x, and m from the level's start.
std::vector<engine::Vector2> GemRows(const Accident& level);

}  // namespace classic
