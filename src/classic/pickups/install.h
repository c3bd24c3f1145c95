// Binds the services of this folder; the classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Gems and overtakes, and who counts them.
void InstallPickups(engine::Container& services);

}  // namespace classic
