// Builds the stand in the lobby, and the bikes and riders on it. These bikes cannot race. See
// shop/shop_view.h.
#include "templates/install.h"

#include <cstring>

#include "data/static_data_service.h"
#include "engine/animation/animator.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/ground_glow.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"
#include "garage/garage_moto_spawner.h"
#include "riders/rig_transforms.h"
#include "shop/shop_view.h"
#include "templates/bike.h"
#include "templates/rider_rig.h"

namespace templates {

using namespace engine;

namespace {

constexpr const char* MotoAddress = "GarageMoto/";

// --- the stand

/// Adds a ring of sparks that fly up around the bike.
ParticleSystem& DrawBurst(SceneObject& shop, const char* name, Color color, int count) {
  SceneObject& object = shop.Child(name);
  object.transform.SetLocalPose({{0, 0.15f, 0}, FromEuler(-90, 0, 0)});
  auto& sparks = object.Add<ParticleSystem>();
  ParticleLook& look = sparks.look;
  look.rate = 0;
  look.burst = count;
  look.duration = 0.1f;
  look.life = {0.4f, 0.9f};
  look.speed = {1.5f, 4};
  look.spread = 24;
  look.radius = 0.9f;
  look.size = {0.008f, 0.02f};
  look.color = color;
  look.colorOverLife = Gradient{{{0, Color{}}, {1, color}}, {{0, 1}, {0.5f, 1}, {1, 0}}};
  look.gravity = 0.15f;
  look.drag = 1.5f;
  look.stretch = 0.05f;
  look.glow = 5;
  return sparks;
}

/// Builds the stand. The bike stands across the road with the sun behind it, and its front is
/// turned a little toward the camera.
void DrawShop(SceneObject& shop) {
  constexpr float BikeAngle = 131;  // between the bike and the direction of the road, degrees
  auto& view = shop.Add<game::ShopView>();
  SceneObject& stand = shop.Child("Stand");
  stand.transform.SetLocalRotation(FromEuler(0, BikeAngle, 0));
  view.motoPosition = stand;
  auto& motion = stand.Add<Animator>();
  motion.State("Upgrade")
      .To(stand, {.position = {0, -0.035f, 0}}, 0.07f)
      .At(0.07f)
      .To(stand, {.position = {0, 0, 0}}, 0.3f, Ease::InOut);
  view.stand = motion;
  view.boughtEffect = DrawBurst(shop, "Bought", Color::Hex(0xFFD27A), 220);
  view.upSpeedEffect = DrawBurst(shop, "UpSpeed", Color::Hex(0xAAFA14), 90);
  view.upPowerEffect = DrawBurst(shop, "UpPower", Color::Hex(0xFFC247), 90);
  view.upNitroEffect = DrawBurst(shop, "UpNitro", Color::Hex(0x6FD8FF), 90);
}

// --- a bike on the stand

/// Leans the bike onto its stand and turns its handlebar away from the camera. Straight ahead, the
/// near half of the bar would seem to lie along the tank. The rider waits with one foot on the
/// ground and a hand on the thigh, and looks around.
void DrawWaiting(SceneObject& moto, game::MotoBikerSitPosition& seat) {
  constexpr float BikeLean = 5;    // how far the standing bike leans, degrees
  constexpr float BarsTurn = -20;  // degrees
  Transform& steering = moto.Find("Steering")->transform;
  steering.SetLocalRotation(steering.LocalRotation() * AngleAxis(BarsTurn, Up));
  const game::MotoRigTransforms& points = seat.Points;
  SceneObject& hand = *points.RightArm;
  SceneObject& pelvis = *points.Pelvis;
  const Vector3 thigh =
      pelvis.transform.Position() + moto.transform.Rotation() * Vector3{0.23f, 0, 0.28f};
  const Vector3 way = hand.Parent()->transform.PointToLocal(thigh) - hand.transform.LocalPosition();
  auto& motion = moto.Add<Animator>();
  motion.State("Rest").By("Rests").To(hand, {.position = way, .turn = {0, -90, 0}}, 1,
                                      Ease::Linear);
  motion.Set("Rests", 1);
  DrawWait(motion, moto, seat, BikeLean);
  motion.Set("Wait", 1);
}

void DrawGarageMoto(SceneObject& moto) {
  const auto type =
      TableOf<game::MotoTypeId>().ValueOf(std::string_view(moto.name).substr(strlen(MotoAddress)));
  if (!type) throw ContentError("there is no bike for '" + moto.name + "'");
  auto& view = moto.Add<game::GarageMotoVisual>();
  view.type = static_cast<game::MotoTypeId>(*type);
  const BikeLook look = LookOf(view.type, moto.world.Services()->Get<game::StaticDataService>());
  SceneObject& model = moto.Child("Model");
  view.material = DrawBikeModel(model, look);
  // Always shows the detailed model, because the camera is close to the bike.
  for (const auto& part : model.GetAllInChildren<MeshRenderer>()) part->simple = nullptr;
  auto& seat = DrawSitPosition(model, look.family);
  view.sitPosition = seat;
  DrawWaiting(model, seat);
}

}  // namespace

void AddShowroom(ContentCatalogue& catalogue) {
  catalogue.Add("Shop", DrawShop);
  catalogue.Add("GarageMotoSpawner",
                [](SceneObject& object) { object.Add<game::GarageMotoSpawner>(); });
  for (const auto& [value, name] : TableOf<game::MotoTypeId>().Entries())
    catalogue.Add(MotoAddress + std::string(name), DrawGarageMoto);
}

}  // namespace templates
