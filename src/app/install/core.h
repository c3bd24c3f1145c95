// Binds the services of this room; the game's installer calls it first.
#pragma once

namespace engine {
class Container;
}

namespace core {

void Install(engine::Container& services);

}  // namespace core
