// Draws the menu's garage page.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawGaragePage(engine::Rectangle& page);

}  // namespace classic
