// Binds the older layer's parameter table. Its lists of levels come from "LevelLengths" and
// "BonusRewards".
#pragma once

namespace engine {
class Container;
}

namespace game::legacy {

void InstallOlderParameters(engine::Container& services);

}  // namespace game::legacy
