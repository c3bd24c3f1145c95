// Puts the classic game into the house: its own services, and its classes in the place of those
// live ones that decide how the game goes on. Only called when the program opens one of its scenes.
#pragma once
#include <string_view>

namespace engine {
class Container;
}

namespace classic {

/// After all rooms. `mode` may name one that is ridden at once, "Heist"; none is the game as
/// players have it.
void Install(engine::Container& services, std::string_view mode);

}  // namespace classic
