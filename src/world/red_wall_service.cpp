/*
 * Builds a glowing red wall along the left border and a collider plane on each side. Build()
 * creates the wall pieces at x = 0, and Set() then moves them to the border for the given lines,
 * so Set() has to come after Build(). The pieces share one material, so a change to it shows on
 * the whole wall.
 */
#include "world/red_wall_service.h"

#include "engine/physics/physics.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "world/layers.h"
#include "world/level_road_service.h"

namespace world {

using engine::Color;
using engine::SceneObject;
using engine::Vector3;

namespace {
constexpr float Step = 20;              // m between two heights
constexpr float PieceLength = 1000;     // m
constexpr float BeyondTheEnd = 500;     // m
constexpr float FromBorder = 1.65f;     // m from where bikes may steer to the light
constexpr float SideFromBorder = 1.2f;  // m to what they cannot pass
constexpr Color Red = Color::Hex(0xFF2A1C);
}  // namespace

RedWallService::RedWallService(engine::World& world, ILevelRoadService& road)
    : _world(world), _road(road), _light(std::make_shared<engine::Material>()) {
  _light->kind = engine::Material::Kind::Light;
  _light->tint.a = 0;
}

void RedWallService::Build(float startDistance, float length) {
  _walls.clear();
  // With a start of 0 and a length of 1500, the limit is 2000 and the pieces run from 20 to 1020
  // and from 1020 to 2000.
  for (float from = startDistance + Step; from < startDistance + length + BeyondTheEnd;
       from += PieceLength)
    BuildPiece(from, std::min(from + PieceLength, startDistance + length + BeyondTheEnd));
  BuildSides();
}

/// A band that fades upward, with a bright edge like a line of neon.
void RedWallService::BuildPiece(float from, float to) {
  struct Band {
    float low, high, strength;
  };
  // Heights are in metres above the road. The thin band from 1 to 1.06 has full strength and forms
  // the bright edge.
  constexpr Band Bands[] = {{0, 0.5f, 0.5f}, {0.5f, 1, 0.3f}, {1, 1.06f, 1}, {1.06f, 1.8f, 0.12f}};
  engine::MeshBuilder light;
  light.surface = engine::Surface::Glowing;
  for (float at = from; at < to; at += Step) {
    const float next = std::min(at + Step, to);
    // Ends the piece where the road's data ends. Without a road, the piece is built to its full
    // length.
    if (!_road.CanGetDataAtDistance(next) && _road.HasRoad()) break;
    const float height = _road.PointOnDistance(at).y, nextHeight = _road.PointOnDistance(next).y;
    for (const Band& band : Bands) {
      light.color = {Red.r * band.strength, Red.g * band.strength, Red.b * band.strength, 1};
      // Uses the road's height at both ends, so the wall follows slopes without gaps between
      // steps.
      light.Quad({0, height + band.low, at}, {0, height + band.high, at},
                 {0, nextHeight + band.high, next}, {0, nextHeight + band.low, next});
    }
  }
  SceneObject& wall = _world.Create("Wall_" + std::to_string(static_cast<int>(from)));
  wall.tag = "RedWall";
  auto& renderer = wall.Add<engine::MeshRenderer>();
  renderer.mesh = light.Build();
  renderer.material = _light;
  _walls.push_back(wall);
}

void RedWallService::BuildSides() {
  const auto side = [&](const char* name, Vector3 inward) -> SceneObject& {
    SceneObject& object = _world.Create(name);
    object.layer = Walls;
    // Turns the object's up axis toward the road, so that the two planes face each other.
    object.transform.SetRotation(engine::FromToRotation(engine::Up, inward));
    object.Add<engine::PlaneCollider>();
    return object;
  };
  // Only the left border depends on the line count, so the right plane is placed once and no
  // reference to it is kept.
  side("RightSide", -engine::Right)
      .transform.SetPosition({RightSteerBorder + SideFromBorder, 0, 0});
  _leftSide = side("LeftSide", engine::Right);
}

void RedWallService::Set(traffic::LineCount lines) {
  _leftBorder = LeftSteerBorder(lines);
  // A left border of -6 puts the light at -7.65 and the plane at -7.2, so bikes are stopped before
  // they reach the light.
  for (const auto& wall : _walls)
    if (wall) wall->transform.SetPosition({_leftBorder - FromBorder, 0, 0});
  if (_leftSide) _leftSide->transform.SetPosition({_leftBorder - SideFromBorder, 0, 0});
}

void RedWallService::SetVisible(bool isVisible) {
  // Only the light is switched. The side planes stay as they are.
  for (const auto& wall : _walls)
    if (wall) wall->SetActive(isVisible);
}

void RedWallIntensity::OnUpdate() {
  constexpr float Reach = 3;        // m from the border where it begins to glow
  constexpr float Weakest = 0.12f;  // one always knows where it is
  // The distance is 0 at the border, which gives an alpha of 1. At 1.5 m, half of the reach, it is
  // 0.56.
  const float away = transform.Position().x - _walls->LeftBorder();
  _walls->SetAlpha(engine::Lerp(1, Weakest, away / Reach));
}

}  // namespace world
