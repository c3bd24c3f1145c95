// Binds the services of every room. A new room gets one line here; what it binds stands in its own
// install.cpp.
#pragma once

namespace engine {
class Container;
}

namespace app {

void InstallRooms(engine::Container& services);

}  // namespace app
