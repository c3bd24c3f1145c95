// The page of the menu where bikes are bought, improved and painted.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawGaragePage(engine::Rectangle& page);

}  // namespace classic
