// Binds the services of every room, in the order of the rooms (src/README.md). What a room binds
// stands in its install.cpp; the first service of a room brings that file, and a line here.
#pragma once

namespace engine {
class Container;
}

namespace app {

void InstallRooms(engine::Container& services);

}  // namespace app
