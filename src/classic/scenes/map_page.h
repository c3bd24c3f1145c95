// Draws the menu's map pages for the campaign and the Cyber mode.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawMapPage(engine::Rectangle& page);
void DrawCyberPage(engine::Rectangle& page);

}  // namespace classic
