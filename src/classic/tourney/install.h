// Adds the services of this folder to the classic game.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services for rivals, boards and the daily tourney.
void InstallTourney(engine::Container& services);

}  // namespace classic
