// The maps of the campaign and of the neon city: pages of the menu.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawMapPage(engine::Rectangle& page);
void DrawCyberPage(engine::Rectangle& page);

}  // namespace classic
