#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Gems and overtakes, and who counts them.
void InstallPickups(engine::Container& services);

}  // namespace classic
