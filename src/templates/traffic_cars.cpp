// Builds the seven kinds of traffic cars, and the spawner that creates them during a race.
#include "templates/install.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "bike/bounce_impulse_corrector.h"
#include "bike/moto_jump_pad.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"
#include "road/car_paint.h"
#include "road/layers.h"
#include "templates/bike_effects.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/car_horns.h"
#include "traffic/car_information.h"
#include "traffic/car_line_switcher.h"
#include "traffic/closed_lanes.h"
#include "traffic/coins_near_cars.h"
#include "traffic/distant_lights.h"
#include "traffic/kamikaze.h"
#include "traffic/passing_cars.h"
#include "traffic/side_traffic.h"
#include "traffic/wreck_effects.h"

namespace templates {

using engine::SceneObject;
using engine::Vector3;
using game::CarCategoryId;

namespace {

using namespace game::car_paint;

const std::vector<uint32_t> AllColors{Wine, Ochre, Slate, Teal, Bone};

struct CarKind {
  const char* address;
  CarCategoryId category;
  float mass;   // kg; at the same speed, a heavier car hits a rider harder
  float width;  // width of the car without its mirrors, m
  std::vector<uint32_t> colors;
};

const CarKind Kinds[] = {
    {"Traffic/Luna", CarCategoryId::SmallCar, 1200, 1.62f, AllColors},
    {"Traffic/Flora", CarCategoryId::SmallCar, 1250, 1.66f, AllColors},
    {"Traffic/Peleus", CarCategoryId::SmallCar, 1500, 1.84f, AllColors},
    {"Traffic/Chandra", CarCategoryId::SmallCar, 1600, 1.88f, AllColors},
    {"Traffic/Ichor", CarCategoryId::BigCar, 2000, 2, {Bone, Slate, Teal}},
    {"Traffic/Minotaurus", CarCategoryId::BigCar, 3000, 2.5f, {Wine, Slate, Teal}},
    {"Traffic/Mimas", CarCategoryId::Ramp, 2400, 2.55f, {Ochre}},
};

constexpr float Clearance = 0.22f;  // from the road to the bottom of the car, m

/// Adds the ramp of a lorry on which bikes can ride up. It rises from the back to the front.
void AddDeck(SceneObject& car, float width) {
  // Where the ramp begins and ends, measured from the middle of the car, m.
  constexpr float DeckStart = -5.25f, DeckEnd = 4.55f;
  // Height of the ramp above the road at its beginning and its end, m.
  constexpr float StartHeight = 0.16f, EndHeight = 1.16f;
  const float half = width / 2;
  std::vector<Vector3> corners;
  for (const float x : {-half, half})
    for (const auto& [z, y] : {std::pair(DeckStart, StartHeight), std::pair(DeckEnd, EndHeight)})
      corners.insert(corners.end(), {{x, y, z}, {x, StartHeight - 0.04f, z}});
  std::vector<int> faces;
  for (int i = 0; i + 2 < static_cast<int>(corners.size()); ++i)
    faces.insert(faces.end(), {i, i + 1, i + 2});
  auto& deck = car.Add<engine::MeshCollider>();
  deck.mesh = std::make_shared<engine::CollisionMesh>(std::move(corners), std::move(faces));
  deck.isConvex = true;
}

/// Adds glowing arrows on the road behind the car, from `from` to `to`, both in metres ahead of the
/// car's middle. They show that bikes can ride up here. On the invisible ramp itself, they would
/// float in front of the car.
SceneObject& AddJumpLight(SceneObject& car, float from, float to, float width) {
  constexpr float ArrowSpacing = 1.5f;   // distance from one arrow to the next, m
  constexpr float LineThickness = 0.5f;  // m
  constexpr float TipLength = 0.7f;      // how far the tip of an arrow is ahead of its sides, m
  engine::MeshBuilder arrows;
  arrows.surface = engine::Surface::Glowing;
  arrows.color = engine::Color::Hex(0x38B8FF);
  const float half = width / 2;
  const auto at = [](float x, float z) { return Vector3{x, 0.03f, z}; };
  for (float z = from; z + LineThickness + TipLength < to; z += ArrowSpacing) {
    arrows.Quad(at(-half, z), at(-half, z + LineThickness), at(0, z + LineThickness + TipLength),
                at(0, z + TipLength));
    arrows.Quad(at(0, z + TipLength), at(0, z + LineThickness + TipLength),
                at(half, z + LineThickness), at(half, z));
  }
  SceneObject& light = car.Child("JumpLight");
  light.Add<engine::MeshRenderer>().mesh = arrows.Build();
  light.SetActive(false);
  return light;
}

/// Adds an invisible ramp that leads from the road onto the roof of the car. It is about as steep
/// as the ramp of a lorry.
void AddJumpPad(SceneObject& car, game::MotoJumpPad& jump, const engine::Bounds& body,
                float width) {
  // `Slope`: how much the ramp rises with each metre. `StartHeight`: height at which it begins, m.
  constexpr float Slope = 0.11f, StartHeight = 0.05f;
  const float half = width / 2, edge = body.max.z, top = body.max.y;
  const float lip = edge - (top - StartHeight) / Slope;
  std::vector<Vector3> corners;
  for (const float x : {-half, half})
    for (const auto& [z, y] : {std::pair(lip, StartHeight), std::pair(edge, top)})
      corners.insert(corners.end(), {{x, y, z}, {x, StartHeight - 0.04f, z}});
  std::vector<int> faces;
  for (int i = 0; i + 2 < static_cast<int>(corners.size()); ++i)
    faces.insert(faces.end(), {i, i + 1, i + 2});
  auto& pad = car.Add<engine::MeshCollider>();
  pad.mesh = std::make_shared<engine::CollisionMesh>(std::move(corners), std::move(faces));
  pad.isConvex = true;
  pad.SetEnabled(false);
  jump.pad = pad;
  jump.light = AddJumpLight(car, lip, body.min.z, width);
}

engine::BoxCollider& AddBox(SceneObject& car, const engine::Bounds& body, float width) {
  auto& box = car.Add<engine::BoxCollider>();
  box.size = {width, body.max.y - Clearance, body.Size().z};
  box.center = {0, (body.max.y + Clearance) / 2, body.Center().z};
  return box;
}

/// Adds smoke along the rear axle. The smoke stays in its place when the car moves on.
engine::ParticleSystem& DrawSmoke(SceneObject& car, const char* name,
                                  const game::CarRenderer& look) {
  SceneObject& object = car.Child(name);
  const float axle = std::ranges::min(look.Wheels(), {}, [](auto& w) { return w.hub.z; }).hub.z;
  object.transform.SetLocalPose({{0, 0.15f, axle}, engine::LookRotation({0, 0.5f, -1})});
  auto& smoke = object.Add<engine::ParticleSystem>();
  smoke.look = TyreSmoke();
  smoke.look.color.a = 0.16f;  // thin, because after a crash the camera looks through it
  smoke.look.radius = 0.8f;
  smoke.look.inherited = 0.35f;
  smoke.look.size = {0.2f, 0.4f};
  smoke.playsAtStart = true;
  smoke.emits = false;
  return smoke;
}

engine::ParticleSystem& DrawDust(SceneObject& car, const game::CarRenderer& look) {
  auto& dust = DrawSmoke(car, "pfx_Dust", look);
  dust.look = RoadDust();
  dust.look.rate = 45;
  dust.look.radius = 0.25f;
  dust.look.inherited = 0.6f;
  dust.look.size = {0.25f, 0.4f};
  return dust;
}

engine::ParticleLook Glass() {
  engine::ParticleLook look;
  look.rate = 0;
  look.burst = 60;
  look.duration = 0.1f;
  look.life = {0.5f, 1.1f};
  look.size = {0.006f, 0.018f};
  look.color = engine::Color::Hex(0xBFD4FF);
  look.colorOverLife = engine::Gradient{{}, {{0, 1}, {0.7f, 1}, {1, 0}}};
  look.gravity = 1;
  look.tumbles = 400;
  look.softness = 0.4f;
  look.glow = 0.8f;  // bright, as if the glass reflected the evening light
  return look;
}

void DrawWreck(SceneObject& car) {
  auto& effects = car.Add<game::WreckEffects>();
  effects.car = car.Get<game::CarEnemy>();
  auto& glass = car.Child("Glass").Add<engine::ParticleSystem>();
  glass.look = Glass();
  effects.glass = glass;
  auto& sparks = car.Child("pfx_scratch").Add<engine::ParticleSystem>();
  sparks.look = ScrapingSparks();
  sparks.look.stretch = 0.02f;
  sparks.playsAtStart = true;
  effects.sparks = sparks;
}

/// Adds a panel in the colour of the car. In a crash it flies off, like a bonnet or a door.
void DrawBonnet(SceneObject& car) {
  SceneObject& object = car.Child("Bonnet");
  object.SetActive(false);
  object.layer = game::Layer::HitProps;
  auto& body = object.Add<engine::RigidBody>();
  body.mass = 12;
  body.drag = 0.3f;
  object.Add<engine::BoxCollider>().size = {1.3f, 0.14f, 0.95f};
  auto& effects = *car.Get<game::WreckEffects>();
  effects.bonnet = body;
  effects.panel = object.Child("Panel");
  effects.panel->layer = object.layer;
  effects.paint = std::make_shared<engine::Material>();
  effects.paint->rim = EdgeLight;
  engine::AddModel(*effects.panel, "traffic/bonnet",
                   {.material = effects.paint, .shade = engine::Shade::Cast});
}

/// Adds what bikes hit. On small cars, they can jump.
void DrawBody(SceneObject& car, game::CarEnemy& enemy, const CarKind& kind) {
  const auto look = car.Get<game::CarRenderer>();
  auto& box = AddBox(car, look->BodyBounds(), kind.width);
  if (kind.category == CarCategoryId::SmallCar) {
    auto& jump = car.Add<game::MotoJumpPad>();
    jump.car = enemy;
    jump.body = box;
    AddJumpPad(car, jump, look->BodyBounds(), kind.width);
  }
}

/// Adds the wheels on which the wreck rolls after a crash. A driving car does not touch the road.
void DrawAxles(SceneObject& car, game::CarEnemy& enemy) {
  SceneObject& axles = car.Child("Axles");
  axles.layer = game::Layer::KnockedOutCars;
  for (size_t i = 0; i < enemy.look->Wheels().size(); ++i) {
    auto& wheel = axles.Add<engine::WheelCollider>();
    wheel.SetEnabled(false);
    enemy.wheels.colliders.push_back(wheel);
  }
}

void DrawCar(SceneObject& car) {
  const auto kind = std::ranges::find(Kinds, car.name, &CarKind::address);
  if (kind == std::end(Kinds)) throw std::logic_error("there is no traffic car " + car.name);
  std::string model = car.name.substr(car.name.find('/') + 1);
  std::ranges::transform(model, model.begin(), [](unsigned char c) { return std::tolower(c); });
  auto& models = car.world.Services()->Get<engine::ModelLibrary>();

  auto& body = car.Add<engine::RigidBody>();
  auto& look = car.Add<game::CarRenderer>();
  const auto find = [&](const std::string& name) {
    return game::CarRenderer::Look{models.Get("traffic/" + name), models.GetFar("traffic/" + name)};
  };
  look.Show(find(model), find("peleus"));
  look.material.rim = EdgeLight;
  if (kind->category == CarCategoryId::Ramp) AddDeck(car, kind->width);

  auto& enemy = car.Add<game::CarEnemy>();
  if (kind->category != CarCategoryId::Ramp) DrawBody(car, enemy, *kind);
  enemy.mass = body.mass = kind->mass;
  enemy.category = kind->category;
  for (const uint32_t color : kind->colors) enemy.CarColors.push_back(engine::Color::Hex(color));
  enemy.taxiColor = engine::Color::Hex(Ochre);
  look.AddTaxiSign(models.Get("road/taxi_sign"));
  enemy.body = body;
  enemy.look = look;
  enemy.wheels.body = body;
  enemy.wheels.look = look;
  enemy.wheels.smoke = DrawSmoke(car, "pfx_brake", look);
  enemy.wheels.dust = DrawDust(car, look);
  DrawWreck(car);
  if (kind->category != CarCategoryId::Ramp) DrawBonnet(car);
  DrawAxles(car, enemy);
  car.Add<game::CarLineSwitcher>().car = enemy;
  if (kind->category != CarCategoryId::BigCar)
    car.Add<game::BounceImpulseCorrectorController>().car = enemy;
}

void DrawInformation(SceneObject& object) {
  constexpr float Height = 2.5f;  // height of the text above the road, m
  object.transform.SetLocalPosition({0, Height, 0});
  auto& text = object.Add<engine::WorldText>();
  text.height = 0.6f;
  text.letters.outline = 8;
  object.Add<game::CarInformation>().text = text;
}

void DrawSpawner(SceneObject& object) {
  constexpr int Horns = 4;
  constexpr float HornReach = 25;  // the horn has full volume up to this distance, m
  auto& horns = object.Add<game::CarHorns>();
  horns.clips = {"sounds/Horn.ogg", "sounds/HornShrill.ogg", "sounds/HornBrass.ogg"};
  for (int i = 0; i < Horns; ++i) {
    auto& horn = object.Child("Horn").Add<engine::AudioSource>();
    horn.reach = HornReach;
    horns.sources.push_back(horn);
  }
  auto& spawner = object.Add<game::CarEnemySpawner>();
  spawner.pool = object.Add<game::CarPool>();
  spawner.horns = horns;
  spawner.distantLights = object.Add<game::DistantLights>();
  spawner.passingCars = object.Add<game::PassingCars>();
  spawner.activities = object.Add<game::LevelActivityStarter>();
  spawner.closedLanes = object.Add<game::ClosedLanes>();
  auto& side = object.Add<game::SideTraffic>();
  side.spawner = spawner;
  spawner.sideTraffic = side;
  object.Add<game::CoinsNearCars>().spawner = spawner;
}

}  // namespace

void AddTraffic(engine::ContentCatalogue& catalogue) {
  for (const CarKind& kind : Kinds) catalogue.Add(kind.address, DrawCar);
  catalogue.Add("CarInfo", DrawInformation);
  catalogue.Add("EnemySpawner", DrawSpawner);
  catalogue.Add("LevelActivity/Kamikaze",
                [](SceneObject& object) { object.Add<game::KamikazeSpawner>(); });
}

}  // namespace templates
