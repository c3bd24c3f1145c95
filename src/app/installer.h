// Binds the services of every room, in the order of src/README.md. Each room binds its own in its
// install.cpp. A new install.cpp needs a line in installer.cpp.
#pragma once

namespace engine {
class Container;
}

namespace app {

void InstallRooms(engine::Container& services);

}  // namespace app
