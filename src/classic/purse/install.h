// Binds the services of this folder; the classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Purse, gifts, and what a run pays.
void InstallPurse(engine::Container& services);

}  // namespace classic
