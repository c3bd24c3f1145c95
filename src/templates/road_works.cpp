// Builds the road works that close a lane: "RoadWorks/Left" or "RoadWorks/Right".
#include "templates/install.h"

#include "effects/collision_sound.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/mesh_renderer.h"
#include "road/layers.h"
#include "road/loose_things.h"
#include "road/passing_line.h"
#include "traffic/road_works.h"

namespace templates {

using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr std::string_view Breakdown = "Breakdown";

SceneObject& Put(SceneObject& works, const std::string& model, Vector3 place,
                 std::shared_ptr<engine::Material> lamps = nullptr) {
  SceneObject& object = works.Child("Part");
  object.transform.SetLocalPosition(place);
  engine::AddModel(object, model, {.material = std::move(lamps), .shade = engine::Shade::Cast});
  return object;
}

/// Lets cameras avoid this part, and thrown riders bounce off it. `size` is in metres.
void MakeScreen(SceneObject& part, Vector3 size) {
  part.layer = game::Layer::Screens;
  auto& box = part.Add<engine::BoxCollider>();
  box.center = {0, size.y / 2, 0};
  box.size = size;
}

void PutCone(SceneObject& works, Vector3 place) {
  SceneObject& object = Put(works, "road/cone", place);
  object.name = "Cone";
  object.layer = game::Layer::Sensors;
  auto& body = object.Add<engine::RigidBody>();
  body.mass = 4;
  body.isKinematic = true;
  auto& box = object.Add<engine::BoxCollider>();
  box.center = {0, 0.37f, 0};
  box.size = {0.4f, 0.74f, 0.4f};
  box.isTrigger = true;
  auto& cone = object.Add<game::NewCollisionObstacle>();
  cone.body = body;
  cone.trigger = box;
  object.Add<game::CollisionSound>().sounds = {"sounds/Cone.ogg"};
}

/// Closes a lane with a barrier where the object is. Cones before the barrier lead bikes to the
/// next lane. Cones past the barrier mark the closed lane. A broken-down lorry has the same
/// barrier and cones.
void DrawRoadWorks(SceneObject& object) {
  // Edges of the closed lane, measured from the middle of the road, m.
  constexpr float InnerEdge = 0.7f, OuterEdge = 4.7f;
  // How far the cones reach before and past the barrier, m.
  constexpr float ReachBefore = 27, ReachPast = 38;
  // Distance between two cones before the barrier, and past it, m.
  constexpr float SpacingBefore = 4.5f, SpacingPast = 7.5f;
  // Distances from the barrier to the sign with the arrow, and to the lorry past it, m. Riders who
  // hit the barrier fly over it and land before the sign, where the camera sees them.
  constexpr float SignDistance = 6, LorryDistance = SignDistance + 7;
  const float side = object.name.ends_with("Left") ? -1.f : 1.f;
  const bool isBreakdown = object.name.starts_with(Breakdown);

  auto& works = object.Add<game::RoadWorks>();
  works.lamps = std::make_shared<engine::Material>();
  works.detour = {.from = -ReachBefore, .to = ReachPast, .x = -side * game::PassingLine};
  const float middle = side * (InnerEdge + OuterEdge) / 2;
  for (const float x : {InnerEdge + 1, InnerEdge + 3})
    MakeScreen(Put(object, "road/works_barrier", {side * x, 0, 0}, works.lamps), {2, 1.2f, 0.7f});
  MakeScreen(Put(object, side < 0 ? "road/works_arrow_right" : "road/works_arrow_left",
                 {middle, 0, SignDistance}, works.lamps),
             {2.4f, 2.8f, 0.7f});
  if (isBreakdown)
    MakeScreen(Put(object, "traffic/minotaurus", {middle, 0, LorryDistance}, works.lamps),
               {2.5f, 4.1f, 8.4f});

  SceneObject& solid = object.Child("Barrier");
  solid.layer = game::Layer::DamageToPlayer;
  auto& box = solid.Add<engine::BoxCollider>();
  const float length = isBreakdown ? LorryDistance + 5 : SignDistance + 1.4f;
  box.center = {middle, 0.8f, length / 2 - 0.1f};
  box.size = {OuterEdge - InnerEdge, 1.6f, length};
  works.barrier = box;

  for (float way = SpacingBefore; way <= ReachBefore; way += SpacingBefore)
    PutCone(object, {side * engine::Lerp(InnerEdge, OuterEdge - 0.4f, way / ReachBefore), 0, -way});
  for (float way = SpacingPast; way <= ReachPast; way += SpacingPast)
    PutCone(object, {side * InnerEdge, 0, way});
}

}  // namespace

void AddRoadWorks(engine::ContentCatalogue& catalogue) {
  for (const char* address :
       {"RoadWorks/Left", "RoadWorks/Right", "Breakdown/Left", "Breakdown/Right"})
    catalogue.Add(address, DrawRoadWorks);
}

}  // namespace templates
