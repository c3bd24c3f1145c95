// Binds the services of this folder; the classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Help for one run.
void InstallBoosters(engine::Container& services);

}  // namespace classic
