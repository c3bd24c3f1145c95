#include "classic/pickups/diamond.h"
#include "classic/scenes/scenes.h"
#include "templates/pickables.h"

namespace classic {

void DrawGem(engine::SceneObject& gem) {
  gem.Add<Diamond>().gem =
      templates::DrawPickableBody(gem, "pickables/gem", engine::Color::Hex(0x8FE6FF));
}

}  // namespace classic
