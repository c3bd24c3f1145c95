// Registers the services of this folder. The game's installer calls it at the start.
#pragma once

namespace engine {
class Container;
}

namespace game {

void InstallRivals(engine::Container& services);

}  // namespace game
