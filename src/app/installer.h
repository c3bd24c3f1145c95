// Registers the services of all folders of the game, in the order of src/README.md. Each folder
// registers its own services in its install.cpp. Add a line to installer.cpp for each new
// install.cpp.
#pragma once

namespace engine {
class Container;
}

namespace app {

void InstallRooms(engine::Container& services);

}  // namespace app
