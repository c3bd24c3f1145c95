// Draws the safe behind the rider, and its display in the HUD.
#include "classic/heist/safe_on_board.h"
#include "classic/heist/safe_views.h"
#include "classic/scenes/night.h"
#include "classic/scenes/scenes.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"

namespace classic {

namespace {

void MakeFlyingGems(engine::ParticleLook& look) {
  look.rate = 70;
  look.loops = true;
  look.life = {0.4f, 0.8f};
  look.speed = {2, 6};
  look.spread = 50;
  look.inherited = 0.9f;
  look.size = {0.03f, 0.06f};
  look.color = Gems;
  look.gravity = 1;
  look.glow = 2;
}

engine::SceneObject& Put(engine::SceneObject& parent, const std::string& model,
                         engine::Shade shade = engine::Shade::None) {
  auto& object = parent.Child(model);
  engine::AddModel(object, model, {.shade = shade, .isSharp = true});
  return object;
}

}  // namespace

/// Draws the safe. Its door faces backwards and is slightly open.
void DrawSafe(engine::SceneObject& object) {
  constexpr float DoorAngle = -65;    // angle of the open door, degrees
  constexpr float SafeScale = 0.74f;  // small enough to see the rider above the safe
  object.transform.SetLocalPosition({0, 0.75f, -0.72f});
  object.transform.SetLocalScale(engine::One * SafeScale);
  auto& safe = object.Add<Safe>();
  Put(object, "heist/safe", engine::Shade::CastOnly);
  auto& door = Put(object, "heist/safe_door");
  door.transform.SetLocalPosition({-0.24f, 0.24f, -0.22f});
  door.transform.SetLocalRotation(engine::FromEuler(0, -DoorAngle, 0));

  auto& pile = object.Add<GemAmountPresenter>();
  pile.safe = safe;
  constexpr int Rows = 5, InRow = 6;
  for (int i = 0; i < Rows * InRow; ++i) {
    auto& gem = Put(object, "pickables/crystal_2");
    gem.name = "Gem";
    const int row = Rows - 1 - i / InRow, at = i % InRow;
    constexpr float GemSize = 0.16f;    // scale of a gem
    constexpr float GemMiddle = 0.85f;  // height of the gem's middle at scale 1, m
    gem.transform.SetLocalScale(engine::One * GemSize);
    gem.transform.SetLocalPosition(
        {-0.17f + 0.068f * static_cast<float>(at) + 0.02f * float(row % 2),
         0.07f + 0.07f * static_cast<float>(row) - GemSize * GemMiddle,
         -0.12f - 0.02f * static_cast<float>(at % 2)});
    pile.gems.push_back(gem);
  }
  auto& fly = object.Add<LossGemsVisualizer>();
  fly.safe = safe;
  auto& place = object.Child("Spray");
  place.transform.SetLocalPose({{0, 0.25f, -0.25f}, engine::LookRotation({0, 0.8f, -1})});
  auto& spray = place.Add<engine::ParticleSystem>();
  MakeFlyingGems(spray.look);
  spray.emits = false;
  fly.spray = spray;
}

void DrawHeist(engine::SceneObject& run) {
  auto& part = run.Add<SafeOnBoard>();
  auto& hud = engine::Screen(run.Child("SafeHud"));
  auto& all = hud.Group("Safe", {72, 1890, 420, 240}, Hold::Top);
  auto& ground = all.Put<engine::Slab>("Ground", {72, 1916, 400, 118});
  ground.cut = 26;
  ground.color = game::Night.WithAlpha(0.5f);
  all.Draw(game::Icon::Safe, {96, 1932, 84, 84}, Gems);
  // Draws from top to bottom: the stage, the sign of the booster, and the gems in the safe.
  part.stage =
      all.Write("", {72, 2240, 600, 90}, {.size = 84, .outline = 4, .align = engine::Align::Left});
  part.left = all.Write("", {190, 1926, 260, 96}, {.size = 104, .outline = 4});
  auto& lost =
      all.Write("", {476, 1936, 260, 80},
                {.size = 84, .color = game::Danger, .outline = 6, .align = engine::Align::Left});
  part.lost = lost;
  auto& motion = all.Animate(engine::InRealTime);  // real time, because crashes play in slow motion
  motion.State("Rest").To(lost, {.alpha = 0}, 0);
  motion.State("Lost")
      .From(lost, {.y = 60, .alpha = 1}, 0.2f)
      .At(0.9f)
      .To(lost, {.alpha = 0}, 0.3f)
      .At(1.2f)
      .Call(part, &SafeOnBoard::ForgetLoss);
  motion.State("Away").To(all, {.y = 120, .alpha = 0}, 0.3f);
  part.animator = motion;
}

}  // namespace classic
