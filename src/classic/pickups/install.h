// Binds the services of this folder. The classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services that count gems and overtakes.
void InstallPickups(engine::Container& services);

}  // namespace classic
