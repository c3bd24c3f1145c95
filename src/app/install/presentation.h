// Binds the services of this room; the game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace presentation {

void Install(engine::Container& services);

}  // namespace presentation
