#include "classic/pickups/crystals.h"
#include "classic/pickups/diamond.h"
#include "classic/pickups/pickup.h"
#include "classic/scenes/scenes.h"
#include "templates/pickables.h"

namespace classic {

void DrawGem(engine::SceneObject& gem) {
  gem.Add<Diamond>().gem =
      templates::DrawPickableBody(gem, "pickables/gem", engine::Color::Hex(0x8FE6FF));
}

/// Its kind is the last letter of its name.
void DrawCrystal(engine::SceneObject& object) {
  using enum game::PickableTypeId;
  const char kind = object.name.back();
  auto& crystal = object.Add<CrystalItem>();
  crystal.type = kind == '1' ? Crystal1 : kind == '2' ? Crystal2 : Crystal3;
  crystal.body = templates::DrawPickableBody(
      object, (std::string("pickables/crystal_") + kind).c_str(), engine::Color::Hex(0xF0DCFF));
  auto& slot = object.Child("PickupSlot");
  slot.transform.SetLocalPosition({0, 0.9f, 0});
  auto& shine = slot.Add<game::SignalGlow>();
  shine.lamp = std::make_shared<engine::Material>();
  shine.size = 1.1f;
  object.Add<Pickup>().icon = shine;
}

}  // namespace classic
