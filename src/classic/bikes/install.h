// Binds the services of this folder. The classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services for the player's bikes.
void InstallBikes(engine::Container& services);

}  // namespace classic
