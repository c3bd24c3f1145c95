// Binds the services of this room; the game's installer calls it.
#pragma once

namespace engine {
class Container;
}

namespace ads_analytics {

void Install(engine::Container& services);

}  // namespace ads_analytics
