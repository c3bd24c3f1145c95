// Adds the services of this folder to the classic game.
#pragma once

namespace engine {
class Container;
}

namespace classic {

void InstallMissions(engine::Container& services);

}  // namespace classic
