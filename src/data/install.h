// Binds the services of this folder. The game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace game {

void InstallData(engine::Container& services);

}  // namespace game
