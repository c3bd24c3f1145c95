// Binds the older layer's parameter table. Its lists of levels come from "LevelLengths" and
// "BonusRewards".
#pragma once

namespace engine {
class Container;
}

namespace core::legacy {

void Install(engine::Container& services);

}  // namespace core::legacy
