// Draws the menu's main page, with the bike, the modes and PLAY.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawMainPage(engine::Rectangle& page);
/// Draws the buttons for garage, shop and map, which most pages share.
void DrawMainMenuButtons(engine::Rectangle& over);

}  // namespace classic
