// Adds the services of this folder to the classic game.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services that count gems and overtakes.
void InstallPickups(engine::Container& services);

}  // namespace classic
