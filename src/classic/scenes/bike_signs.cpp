#include "classic/scenes/bike_signs.h"

#include "classic/hud/booster_ico_renderer.h"
#include "classic/hud/car_damage_renderer.h"
#include "engine/render/particle_system.h"

namespace classic {

using engine::Box, engine::Hold;
using game::Color, game::Icon, game::White;

namespace {

/// Out of the engine, past the rider.
void DrawSmoke(engine::SceneObject& object) {
  object.transform.SetLocalPosition({0, 0.7f, 0.3f});
  engine::ParticleLook look;
  look.rate = 40;
  look.loops = true;
  look.most = 80;
  look.life = {0.5f, 1.2f};
  look.speed = {0.5f, 1.6f};
  look.spread = 60;
  look.radius = 0.15f;
  look.inherited = 0.9f;
  look.size = {0.1f, 0.2f};
  look.sizeOverLife = engine::Curve::Straight({{0, 0.6f}, {1, 4}});
  look.color = Color::Hex(0x2A2834, 0.55f);
  look.colorOverLife = engine::Gradient{{}, {{0, 0}, {0.1f, 1}, {1, 0}}};
  look.gravity = -0.1f;
  object.Add<engine::ParticleSystem>().look = look;
}

}  // namespace

CarDamage& DrawCarDamage(engine::SceneObject& run) {
  auto& damage = run.Add<CarDamage>();
  damage.drawSmoke = DrawSmoke;
  return damage;
}

void DrawDamagePanel(game::Rectangle& hud, CarDamage& damage) {
  constexpr Box Place{72, 1800, 330, 112};
  auto& panel = hud.Put<engine::Slab>("Damage", Place, Hold::Top);
  panel.cut = 26;
  panel.color = game::Night.WithAlpha(0.55f);
  auto& view = panel.object.Add<CarDamageRenderer>();
  view.colors = {White, Color::Hex(0xFFC07C), Color::Hex(0xFF8F50), game::Danger};
  view.parts = {panel.Draw(Icon::Tire, {292, 1814, 84, 84}, White),
                panel.Draw(Icon::Gear, {195, 1814, 84, 84}, White),
                panel.Draw(Icon::Tire, {98, 1814, 84, 84}, White)};
  auto& motion = panel.Animate();
  motion.State("Gone").When("Away", true).To(panel, {.x = -440}, 0.25f);
  view.animator = motion;
  view.Follow(damage);
}

void DrawBoosterSign(game::Rectangle& hud) {
  constexpr game::Vector2 Middle{156, 2142};
  constexpr float Radius = 84, Side = 88;
  auto& all = hud.Group("Booster", {Middle.x - Radius, Middle.y - Radius, 2 * Radius, 2 * Radius},
                        Hold::Top);
  auto& view = all.object.Add<BoosterIcoRenderer>();
  auto& ground =
      game::AddRing(all, "Ground", Middle, Radius, Radius - 18, game::Night4.WithAlpha(0.7f));
  auto& left = game::AddRing(all, "Left", Middle, Radius, Radius - 18, game::Accent);
  ground.pieces = left.pieces = 16;
  view.filler = left;
  view.icon = all.Draw(Icon::Shield, {Middle.x - Side / 2, Middle.y - Side / 2, Side, Side}, White);
  auto& motion = all.Animate();
  motion.State("Hide").When("Hidden", true).To(all, {.alpha = 0}, 0.4f);
  motion.State("BoosterICO_Use").From(all, {.scale = 1.25f}, 0.2f);
  view.animator = motion;
}

}  // namespace classic
