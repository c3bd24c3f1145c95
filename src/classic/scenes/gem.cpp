#include "classic/pickups/crystals.h"
#include "classic/pickups/diamond.h"
#include "classic/pickups/pickup.h"
#include "classic/scenes/scenes.h"
#include "engine/physics/physics.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"
#include "engine/render/world_text.h"
#include "road/layers.h"
#include "templates/pickables.h"
#include "ui/kit/icons.h"

namespace classic {

void DrawGem(engine::SceneObject& gem) {
  gem.Add<Diamond>().gem =
      templates::DrawPickableBody(gem, "pickables/gem", engine::Color::Hex(0x8FE6FF));
}

/// Draws one gem in the middle and four around it.
void DrawGemHeap(engine::SceneObject& heap) {
  DrawGem(heap);
  auto& all = *heap.Get<Diamond>();
  all.gems = 5;
  for (int i = 1; i < all.gems; ++i) {
    constexpr float OuterDistance = 0.34f;  // from an outer gem to the one in the middle, m
    constexpr float OuterScale = 0.7f;      // scale of the outer gems
    const float turn = engine::Pi / 2 * static_cast<float>(i);
    auto& gem = all.gem->object.Child("Gem");
    gem.transform.SetLocalPosition(
        {OuterDistance * std::cos(turn), 0.1f, OuterDistance * std::sin(turn)});
    gem.transform.SetLocalScale(engine::One * OuterScale);
    engine::AddModel(gem, "pickables/gem");
  }
}

/// Draws a ticket that always faces the camera.
void DrawTicket(engine::SceneObject& ticket) {
  ticket.layer = game::Layer::Sensors;
  auto& box = ticket.Add<engine::BoxCollider>();
  box.isTrigger = true;
  box.center = {0, 1, 0};
  box.size = {1.7f, 2, 1.5f};
  auto& face = ticket.Child("Face");
  face.transform.SetLocalPosition({0, 0.9f, 0});
  auto& icon = face.Add<engine::WorldText>();
  icon.height = 0.8f;
  icon.sprite = game::Icon::Ticket;
  auto& item = ticket.Add<Diamond>();
  item.gem = templates::DrawGet(face, engine::Color::Hex(0xFFC247));
  item.gems = 0;
}

/// Draws a crystal of kind 1, 2 or 3. The object's name ends with this number.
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
