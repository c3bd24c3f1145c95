// Binds the services of this folder. The classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Adds the services for boosters.
void InstallBoosters(engine::Container& services);

}  // namespace classic
