// The campaign's map: a page of the menu.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawMapPage(engine::Rectangle& page);

}  // namespace classic
