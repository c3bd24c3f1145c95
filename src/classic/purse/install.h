// Adds the services of this folder to the classic game.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services for the purse, the gifts and the reward of a run.
void InstallPurse(engine::Container& services);

}  // namespace classic
