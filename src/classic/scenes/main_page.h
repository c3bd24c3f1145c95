// The menu's first page: the bike before the moon, the modes, PLAY, and the way to the other pages.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawMainPage(engine::Rectangle& page);
/// Garage, shop and map, over most pages.
void DrawMainMenuButtons(engine::Rectangle& over);

}  // namespace classic
