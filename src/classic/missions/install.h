// Binds the services of this folder. The classic game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace classic {

void InstallMissions(engine::Container& services);

}  // namespace classic
