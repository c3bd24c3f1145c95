// Adds the classic game to the program: its own services, and replacements for parts of the main
// game. Only called if the program opens a scene of the classic game.
#pragma once
#include <string_view>

namespace engine {
class Container;
}

namespace classic {

/// Installs the classic game. Call this after the main game is installed, because some of its
/// services are replaced. `mode` names a mode to start at once, such as "Heist". If it is empty,
/// the menu opens.
void Install(engine::Container& services, std::string_view mode);

}  // namespace classic
