// Registers the services of this folder. Called by the installer of the game.
#pragma once

namespace engine {
class Container;
}

namespace game {

void InstallFinish(engine::Container& services);

}  // namespace game
