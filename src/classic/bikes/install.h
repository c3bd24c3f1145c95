// Adds the services of this folder to the classic game.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services for the player's bikes.
void InstallBikes(engine::Container& services);

}  // namespace classic
