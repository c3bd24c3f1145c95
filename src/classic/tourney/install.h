// Binds the services of this folder. The classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services for rivals, boards and the daily tourney.
void InstallTourney(engine::Container& services);

}  // namespace classic
