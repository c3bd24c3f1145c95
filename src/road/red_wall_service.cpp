#include "road/red_wall_service.h"

#include "engine/physics/physics.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "road/layers.h"
#include "road/level_road_service.h"

namespace game {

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
    : _world(world), _road(road) {}

RedWallService::Wall::Wall() : light(std::make_shared<engine::Material>()) {
  light->kind = engine::Material::Kind::Light;
  light->tint.a = 0;
}

void RedWallService::Wall::SetAlpha(float alpha) {
  light->tint.a = engine::Clamp01(alpha);
  Show();
}

void RedWallService::Wall::Show() {
  for (const auto& piece : pieces)
    if (piece) piece->SetActive(isEnabled && light->tint.a > 0);
}

void RedWallService::Build(float startDistance, float length) {
  // Bands that fade upward, with bright edges like lines of neon.
  constexpr Band Low[] = {{0, 0.5f, 0.5f}, {0.5f, 1, 0.3f}, {1, 1.06f, 1}, {1.06f, 1.8f, 0.12f}};
  constexpr Band High[] = {{1.8f, 2.6f, 0.3f}, {2.6f, 2.68f, 1},     {2.68f, 4, 0.16f},
                           {4, 4.08f, 0.7f},   {4.08f, 5.4f, 0.07f}, {5.4f, 5.48f, 0.4f}};
  _low = {};
  _high = {};
  const float end = startDistance + length + BeyondTheEnd;
  for (float from = startDistance + Step; from < end; from += PieceLength) {
    const float to = std::min(from + PieceLength, end);
    _low.pieces.push_back(BuildPiece(_low, Low, from, to));
    _high.pieces.push_back(BuildPiece(_high, High, from, to));
  }
  SetVisible(true);
  BuildSides();
}

SceneObject& RedWallService::BuildPiece(const Wall& wall, std::span<const Band> bands, float from,
                                        float to) {
  engine::MeshBuilder light;
  light.surface = engine::Surface::Glowing;
  for (float at = from; at < to; at += Step) {
    const float next = std::min(at + Step, to);
    if (!_road.CanGetDataAtDistance(next) && _road.HasRoad()) break;
    const float height = _road.PointOnDistance(at).y, nextHeight = _road.PointOnDistance(next).y;
    for (const Band& band : bands) {
      light.color = {Red.r * band.strength, Red.g * band.strength, Red.b * band.strength, 1};
      light.Quad({0, height + band.low, at}, {0, height + band.high, at},
                 {0, nextHeight + band.high, next}, {0, nextHeight + band.low, next});
    }
  }
  SceneObject& piece = _world.Create("Wall_" + std::to_string(static_cast<int>(from)));
  piece.tag = "RedWall";
  auto& renderer = piece.Add<engine::MeshRenderer>();
  renderer.mesh = light.Build();
  renderer.material = wall.light;
  return piece;
}

void RedWallService::BuildSides() {
  const auto side = [&](const char* name, Vector3 inward) -> SceneObject& {
    SceneObject& object = _world.Create(name);
    object.layer = Layer::Walls;
    object.transform.SetRotation(engine::FromToRotation(engine::Up, inward));
    object.Add<engine::PlaneCollider>();
    return object;
  };
  side("RightSide", -engine::Right)
      .transform.SetPosition({RightSteerBorder + SideFromBorder, 0, 0});
  _leftSide = side("LeftSide", engine::Right);
}

void RedWallService::Set(LineCount lines) {
  _leftBorder = LeftSteerBorder(lines);
  for (const Wall* wall : {&_low, &_high})
    for (const auto& piece : wall->pieces)
      if (piece) piece->transform.SetPosition({_leftBorder - FromBorder, 0, 0});
  if (_leftSide) _leftSide->transform.SetPosition({_leftBorder - SideFromBorder, 0, 0});
}

void RedWallService::SetVisible(bool isVisible) {
  for (Wall* wall : {&_low, &_high}) {
    wall->isEnabled = isVisible;
    wall->Show();
  }
}

void RedWallIntensity::OnUpdate() {
  constexpr float Reach = 3;                  // m from the border where it begins to glow
  constexpr float Weakest = 0.12f;            // one always knows where it is
  constexpr float Jump = 1, HighJump = 2.5f;  // m above the road
  const engine::Vector3 place = transform.Position();
  const float nearness = 1 - engine::Clamp01((place.x - _walls->LeftBorder()) / Reach);
  _walls->SetAlpha(engine::Lerp(Weakest, 1, nearness));
  const float ground = nearness > 0 && _road->HasRoad() ? _road->ClosestPointOnRoad(place).y : 0;
  _walls->SetBigAlpha(std::min(nearness, engine::InverseLerp(Jump, HighJump, place.y - ground)));
}

void RedWallIntensity::OnDisabled() {
  _walls->SetAlpha(0);
  _walls->SetBigAlpha(0);
}

}  // namespace game
