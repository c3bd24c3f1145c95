#include "templates/level_scene.h"

#include <algorithm>
#include <filesystem>

#include "camera/post_effect_applier.h"
#include "engine/content/content_catalogue.h"
#include "engine/content/resources.h"
#include "engine/physics/physics.h"
#include "engine/render/mesh_renderer.h"
#include "road/environment.h"
#include "road/lanes.h"
#include "road/layers.h"
#include "road/pickable_item_spawners.h"
#include "road/road_collider_creator.h"
#include "road/road_file.h"
#include "road/road_path.h"
#include "road/road_scenery.h"
#include "road/road_things.h"
#include "road/simple_move.h"
#include "road/weather_view.h"
#include "road/world_loop.h"
#include "templates/camera.h"
#include "traffic/car_enemy_triggers.h"

namespace templates {

using engine::SceneObject;
using engine::Vector3;

namespace {

// Left and right edge of the ground, m. Rails there stop a thrown rider.
constexpr float RoadLeft = -20, RoadRight = 12;
// Length of each piece of the ground, m. A few long pieces cost the least time.
constexpr float ColliderLength = 360;
// The height of the road is measured once in this many metres.
constexpr float MeasureStep = 6;

void DrawRoadCollider(SceneObject& road, const game::RoadLayout& layout, float from, float to,
                      float left = RoadLeft, float right = RoadRight) {
  std::vector<Vector3> points;
  for (float at = from;; at = std::min(at + MeasureStep, to)) {
    points.push_back({(left + right) / 2, layout.Height(at), at});
    if (at >= to) break;
  }
  game::RoadColliderCreator{.halfWidth = (right - left) / 2}.CreateRoadColliders(road, points);
}

/// Adds the ground. Where a pier has broken planks, only its left and right side have ground.
void DrawGround(SceneObject& road, const game::RoadLayout& layout, float before,
                std::vector<game::RoadThings::Planks>& planks) {
  float from = before;
  const auto drawUpTo = [&](float end) {
    for (; from < end; from = std::min(from + ColliderLength, end))
      DrawRoadCollider(road, layout, from, std::min(from + ColliderLength, end));
  };
  for (const auto& hole : layout.Holes(game::LineCount::FourAndTrafficRight)) {
    drawUpTo(hole.from);
    for (const game::RoadSide side : {game::RoadSide::Left, game::RoadSide::Right}) {
      const bool isLeft = side == game::RoadSide::Left;
      SceneObject& half = road.Child("Planks");
      DrawRoadCollider(half, layout, hole.from, hole.to, isLeft ? RoadLeft : -game::LaneWidth,
                       isLeft ? -game::LaneWidth : RoadRight);
      planks.push_back({hole.from, side, half});
    }
    from = hole.to;
  }
  drawUpTo(layout.Length());
}

/// Adds a ceiling above the road, such as that of a tunnel. Cameras stay below it.
void DrawCeiling(SceneObject& road, const game::RoadLayout& layout, const game::Ceiling& ceiling) {
  constexpr float Thickness = 2.5f;  // thickness of the ceiling's collider, m
  const float middle = (ceiling.from + ceiling.to) / 2;
  SceneObject& piece = road.Child("Ceiling");
  piece.layer = game::Layer::Ceilings;
  auto& box = piece.Add<engine::BoxCollider>();
  box.center = {0, layout.Height(middle) + ceiling.height + Thickness / 2, middle};
  box.size = {RoadRight - RoadLeft, Thickness, ceiling.to - ceiling.from};
}

/// Adds something that moves on the water or far away. Nothing can hit it, so it has no collider.
void DrawMover(SceneObject& road, const game::RoadThing& thing, float speed) {
  SceneObject& object = road.Child("Mover");
  object.transform.SetPose(thing.pose);
  object.transform.SetLocalScale(Vector3(thing.size));
  engine::AddModel(object, thing.model);
  object.Add<game::SimpleMove>().speed = speed;
}

/// Adds a rail on each side of the road. The rails stop wrecks. On a pier, they are closer to the
/// lanes.
void DrawRails(SceneObject& road, game::RoadSurface surface) {
  const bool isPier = surface == game::RoadSurface::Planks;
  const auto rail = [&](const char* name, float x, Vector3 inward) {
    SceneObject& side = road.Child(name);
    side.layer = game::Layer::Rails;
    side.transform.SetPosition({x, 0, 0});
    side.transform.SetRotation(engine::FromToRotation(engine::Up, inward));
    side.Add<engine::PlaneCollider>();
  };
  // Left and right edge of a pier, m.
  constexpr float PierLeft = -12.8f, PierRight = 4.8f;
  rail("RightRail", isPier ? PierRight : game::LanesRight + game::Shoulder, -engine::Right);
  rail("LeftRail", isPier ? PierLeft : game::LanesLeft - game::Shoulder, engine::Right);
}

/// The ground begins this many metres before z = 0. Some levels start at z = 0, and their traffic
/// comes from behind the bikes.
constexpr float RoadBeforeStart = 120;

const game::LevelScene& LoadScene(engine::Resources& resources, const std::string& name,
                                  const std::string& wantedBy) {
  const game::LevelScene* scene = game::FindScene(name, resources);
  if (!scene) throw engine::ContentError(wantedBy + ": there is no scene " + name);
  game::Check(scene->PostEffects, name);
  return *scene;
}

/// Returns the air of a scene, with the sun and the lamps as the road wants them.
engine::Atmosphere AirOf(const game::LevelScene& scene, const game::RoadPlan& plan) {
  engine::Atmosphere air = scene.Air;
  air.Lamps = plan.LampLight();
  if (plan.SunSide != 0) air.SunSide = plan.SunSide;
  return air;
}

/// Adds the weather. If there is a `later` scene, the air changes to that of it during the race.
void DrawWeather(SceneObject& ground, const std::shared_ptr<const game::RoadLayout>& layout,
                 const game::LevelScene& sky, const game::LevelScene* later) {
  auto& weather = ground.Add<game::WeatherView>();
  weather.weather = sky.Weather;
  weather.road = layout;
  if (!later) return;
  auto& environment = ground.Add<game::Environment>();
  environment.air = AirOf(sky, layout->Plan());
  environment.later = AirOf(*later, layout->Plan());
  if (later->Weather != sky.Weather) environment.clearing = weather;
}

/// Adds the places where cars wait, park or come from.
void DrawTriggers(SceneObject& scene, const game::RoadLayout& layout) {
  auto& triggers = scene.Child("Triggers").Add<game::CarEnemyTriggers>();
  triggers.Triggers = layout.Triggers();
  for (const game::LayBy& layBy : layout.Plan().LayBys)
    triggers.Triggers.push_back(
        {.At = layBy.At, .Parking = game::DirectionParking::Right, .Room = layBy.Room});
  for (const game::SlipRoadPlan& slipRoad : layout.Plan().SlipRoads)
    triggers.SlipRoads.push_back(
        game::SlipRoad::To({0, layout.Height(slipRoad.At), slipRoad.At}, slipRoad.Joins));
  for (const game::SideRoadPlan& street : layout.Plan().SideRoads)
    triggers.SlipRoads.push_back(game::SlipRoad::FromTheSide(
        {0, layout.Height(street.At), street.At}, street.SpawnProbability));
  std::ranges::sort(triggers.SlipRoads, {}, &game::SlipRoad::overpass);
}

}  // namespace

void DrawLevelScene(SceneObject& scene) {
  auto& resources = scene.world.Services()->Get<engine::Resources>();
  const auto& level = LoadScene(resources, scene.name, scene.name);
  const auto& sky = level.Sky.empty() ? level : LoadScene(resources, level.Sky, scene.name);
  const auto layout = game::LoadRoad(level, resources);

  SceneObject& ground = scene.Child("Level");
  std::vector<game::RoadThings::Planks> planks;
  DrawGround(ground, *layout, -RoadBeforeStart, planks);
  for (const game::Ceiling& ceiling : layout->Ceilings()) DrawCeiling(ground, *layout, ceiling);
  DrawRails(ground, layout->Surface());
  auto& scenery = ground.Add<game::RoadScenery>();
  scenery.road = layout;
  scenery.air = AirOf(sky, layout->Plan());
  if (level.IsRing) ground.Add<game::EndlessLoop>().road = layout;
  for (const game::Landmark& mark : layout->Landmarks())
    if (mark.Speed != 0) DrawMover(ground, layout->ThingFor(mark), mark.Speed);
  DrawWeather(ground, layout, sky,
              level.Later.empty() ? nullptr : &LoadScene(resources, level.Later, scene.name));

  SceneObject& roads = scene.Child("GeneratedRoads");
  game::CreateFromPoints(roads, layout->PathPoints()).layout = layout;

  SceneObject& camera = scene.Child("Camera");
  DrawCamera(camera);
  camera.Add<game::PostEffectApplier>().Apply(sky.PostEffects);
  scene.Child("MainScripts");
  DrawTriggers(scene, *layout);
  scene.Child("Pickables").Add<game::PickableItemSpawners>().road = layout;
  auto& things = scene.Child("Things").Add<game::RoadThings>();
  things.road = layout;
  things.planks = std::move(planks);
  scene.Child("Population");
  scene.Child("SPAWN").Child("SPAWN_point1");
}

/// Adds a template for each file in levels/roads. For a new scene, a new file is enough.
void AddLevelScenes(engine::ContentCatalogue& catalogue) {
  const auto folder = engine::Resources::FindFolder() / "levels/roads";
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    const std::string name = file.path().stem().string();
    if (file.path().extension() == ".json" && name.find('_') != std::string::npos)
      catalogue.Add(name, DrawLevelScene);
  }
}

}  // namespace templates
