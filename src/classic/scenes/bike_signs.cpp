/*
 * Builds the signs for damage, booster, near misses and the start duel. Each function draws the
 * shapes, adds a view component and gives it references to the shapes and motions that it drives.
 * The views of damage, near misses and the duel are also connected to the component they report
 * on, so that component has to exist first.
 */
#include "classic/scenes/bike_signs.h"

#include "classic/gates/race_startup_minigame.h"
#include "classic/hud/booster_bonus_visual.h"
#include "classic/hud/booster_ico_renderer.h"
#include "classic/hud/car_damage_renderer.h"
#include "classic/hud/near_miss_reward.h"
#include "classic/pickups/earnings.h"
#include "classic/scenes/night.h"
#include "engine/render/particle_system.h"
#include "money/pick_coins_info_viewer.h"

namespace classic {

using engine::Box, engine::Hold;
using game::Color, game::Icon, game::White;

namespace {

/// Draws smoke that rises from the engine and moves past the rider.
void DrawSmoke(engine::SceneObject& object) {
  object.transform.SetLocalPosition({0, 0.7f, 0.3f});
  engine::ParticleLook& look = object.Add<engine::ParticleSystem>().look;
  // With 40 puffs a second that live up to 1.2 s, about 48 exist at once, which stays below the
  // limit of 80. Raise the limit too if the rate or the life grows much.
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
  // Each puff fades in during the first tenth of its life and then fades out, so that it neither
  // pops up nor vanishes suddenly.
  look.colorOverLife = engine::Gradient{{}, {{0, 0}, {0.1f, 1}, {1, 0}}};
  look.gravity = -0.1f;
}

void DrawNearMissLabel(engine::SceneObject& object) {
  auto& text = object.Add<engine::WorldText>();
  text.height = 0.22f;
  text.letters = {.color = Gems, .outline = 8};
  auto& label = object.Add<game::PickCoinsInfoViewer>();
  label.countText = text;
  label.startOffset.y = 1.55f;
}

}  // namespace

CarDamage& DrawCarDamage(engine::SceneObject& run) {
  auto& damage = run.Add<CarDamage>();
  // Only hands over the function. No smoke exists until CarDamage calls it.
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
  // The list runs from right to left on the screen, with x at 292, 195 and 98, so index 0 is the
  // rightmost icon.
  view.parts = {panel.Draw(Icon::Tire, {292, 1814, 84, 84}, White),
                panel.Draw(Icon::Gear, {195, 1814, 84, 84}, White),
                panel.Draw(Icon::Tire, {98, 1814, 84, 84}, White)};
  auto& motion = panel.Animate();
  motion.State("Repaired").To(panel, {.color = game::Accent}, 0.9f, engine::Ease::Blink3);
  view.animator = motion;
  view.panel = panel.object.Add<game::UIPositionLerp>();
  // Comes last, so that the view already has its colours, parts and motions when it starts to
  // follow the damage.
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
  // Both rings need the same number of pieces. Then the gaps line up, and the dark ground shows
  // exactly where a piece of the bright ring is gone.
  ground.pieces = left.pieces = 16;
  view.filler = left;
  view.icon = all.Draw(Icon::Shield, {Middle.x - Side / 2, Middle.y - Side / 2, Side, Side}, White);
  auto& motion = all.Animate();
  motion.State("Hide").When("Hidden", true).To(all, {.alpha = 0}, 0.4f);
  motion.State("BoosterICO_Use").From(all, {.scale = 1.25f}, 0.2f);
  view.animator = motion;
}

void DrawNearMisses(engine::SceneObject& run, Earnings& earnings) {
  auto& view = run.Add<NearMissReward_renderer>();
  view.drawLabel = DrawNearMissLabel;
  earnings.NearMissPaid.Add(&view, &NearMissReward_renderer::ShowRewardOnCar);
}

/// Draws the result of the start duel. It is beside the bike, because the bike rears up in the
/// middle of the screen.
void DrawStartBonus(engine::SceneObject& run, RaceStartupMinigame& start) {
  // Measured in the same units as the verdict's box. The bonus reaches up to 540 + 170 = 710 and
  // the verdict starts at 800, which leaves a gap of 90.
  constexpr Box Place{72, 540, 440, 170};
  auto& object = run.Child("StartBonus");
  auto& screen = engine::Screen(object);
  // Uses the place of the duel's result text, so that the bonus is right below it on every screen.
  auto& verdict = screen.Group("Verdict", {228, 800, 984, 192}, Hold::Share);
  auto& all = verdict.Group("Bonus", Place);
  auto& view = object.Add<BoosterBonusVisual>();
  auto& row = all.Group("Row", {72, 580, 440, 130});
  row.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 16};
  view.fire = row.Draw(Icon::Flame, {90, 590, 110, 110});
  view.amount = row.Write("", {210, 580, 300, 130}, {.size = 150, .outline = 6});
  view.amount->hugs = true;
  auto& left = all.Put<engine::Dashes>("Left", {92, 548, 400, 22});
  left.count = 20;
  left.empty = game::Night4.WithAlpha(0.7f);
  view.filler = left;
  auto& motion = all.Animate();
  // From starts at the given values and ends at the drawn look, while To leaves the drawn look. So
  // the bonus shrinks into place, and later moves up by 90 as it fades.
  motion.State("BoosterUI_show").From(all, {.scale = 1.3f, .alpha = 0}, 0.18f);
  motion.State("BoosterUI_Hide").To(all, {.y = 90, .alpha = 0}, 0.25f);
  view.motion = motion;
  start.Judged.Add(&view, &BoosterBonusVisual::Startup);
  object.SetActive(false);
}

}  // namespace classic
