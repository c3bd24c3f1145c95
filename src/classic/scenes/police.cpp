// Draws sirens, the police van, and the bar for an arrest.
#include "classic/police/boss_pollice.h"
#include "classic/police/police_chase.h"
#include "classic/police/siren.h"
#include "classic/scenes/night.h"
#include "classic/scenes/scenes.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"
#include "road/layers.h"

namespace classic {

using engine::Color;

namespace {

engine::GroundGlow& DrawLamp(engine::SceneObject& siren, uint32_t color, float side) {
  auto& lamp = siren.Child("Lamp");
  lamp.transform.SetLocalPosition({side, 0, 0});
  auto& glow = lamp.Add<engine::GroundGlow>();
  glow.color = Color::Hex(color);
  glow.strength = 1.6f;
  return glow;
}

}  // namespace

/// Draws a siren where the mast of a police bike is. For another vehicle, move it afterwards.
void DrawSiren(engine::SceneObject& object) {
  constexpr float LampOffset = 0.14f;    // distance from the siren's middle to each lamp, m
  constexpr float HearingDistance = 70;  // distance at which the siren can still be heard, m
  object.transform.SetLocalPosition({0, 1.35f, -0.85f});
  auto& siren = object.Add<Siren>();
  siren.red = DrawLamp(object, 0xFF1C14, -LampOffset);
  siren.blue = DrawLamp(object, 0x2A5CFF, LampOffset);
  auto& howl = object.Add<engine::AudioSource>();
  howl.clip = "sounds/Siren.ogg";
  howl.loop = true;
  howl.reach = HearingDistance;
  siren.howl = howl;
}

void DrawBoss(engine::SceneObject& van) {
  const std::string model = "traffic/ichor";
  van.layer = game::Layer::Vehicle;
  auto& body = van.Add<engine::RigidBody>();
  body.isKinematic = true;
  body.mass = 2500;
  auto& box = van.Add<engine::BoxCollider>();
  box.size = {2, 1.9f, 5.2f};
  box.center = {0, 1.15f, 0};
  auto material = std::make_shared<engine::Material>();
  material->Set(engine::PaintSlot::Body, Color::Hex(0x16244A));
  engine::AddModel(van, model, {.material = material, .shade = engine::Shade::Cast});
  van.Add<Boss_Pollice>().body = body;
  auto& siren = van.Child("Siren");
  DrawSiren(siren);
  siren.transform.SetLocalPosition({0, 2.75f, -1.2f});  // above the roof, visible from behind
  siren.Get<Siren>()->size = 0.45f;
}

/// Draws the red and blue light in the lower corners of the screen.
void DrawSirenLight(Rectangle& hud) {
  constexpr float HalfWidth = 620;  // how far each light reaches into the screen, units
  constexpr float Height = 1500;    // height of each light, units
  constexpr float Middle = 300;  // from the bottom of the screen to the middle of each light, units
  auto& view = hud.object.Add<SirenLight>();
  const auto corner = [&](float x, uint32_t color) -> Rectangle& {
    auto& light =
        hud.Put<Glow>("Light", {x - HalfWidth, Middle - Height / 2, 2 * HalfWidth, Height});
    light.color = Color::Hex(color, 0.8f);
    return light;
  };
  view.red = corner(0, 0xFF1C14);
  view.blue = corner(1440, 0x2A5CFF);
}

void DrawPolice(engine::SceneObject& run) {
  auto& chase = run.Add<PoliceChase>();
  auto& hud = engine::Screen(run.Child("Arrest"));
  DrawSirenLight(hud);
  auto& field = hud.Put<Glow>("Field", {-360, 900, 2160, 1760}, game::Hold::Top);
  field.color = game::Danger;
  field.alpha = 0;
  constexpr game::Box Place{420, 1690, 600, 150};
  auto& all = hud.Group("Arrest", Place, game::Hold::Top);
  auto& ground = all.Put<engine::Slab>("Ground", Place);
  ground.cut = 36;
  ground.color = game::Night.WithAlpha(0.6f);
  all.Draw(game::Icon::Siren, {444, 1714, 102, 102}, game::Danger);
  all.Write("ARREST", {570, 1770, 420, 60}, {.size = 64, .color = game::White});
  auto& bar = all.Put<engine::Dashes>("Time", {570, 1718, 420, 34});
  bar.count = 12;
  bar.color = game::Danger;
  bar.empty = game::White.WithAlpha(0.2f);
  bar.fill = 0;
  auto& view = all.object.Add<ArrestVisualiser>();
  view.amountFiller = bar;
  view.field = field;
  auto& motion = all.Animate(engine::InRealTime);  // real time, because crashes play in slow motion
  motion.State("Arrest_CloseIndicator").When("Shown", false).To(all, {.alpha = 0}, 0.4f);
  motion.State("Arrest_ShowIndicator").When("Shown", true).From(all, {.scale = 1.3f}, 0.2f);
  view.animator = motion;
  chase.arrestView = view;
}

}  // namespace classic
