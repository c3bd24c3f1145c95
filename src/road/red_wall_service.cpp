#include "road/red_wall_service.h"

#include "data/static_data_service.h"
#include "data/template_static_data.h"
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
constexpr float Step = 20;  // the wall follows the slopes of the road in pieces of this length, m
constexpr float LengthPastFinish = 500;  // the wall ends this far past the finish, m
// Distance from the red wall to the border, the farthest place to which a bike may steer.
constexpr float BorderToRedWall = 1.65f;                // m
constexpr float BorderToSolidWall = 1.2f;               // m
constexpr float ArrowsLow = 0.05f, ArrowsHigh = 0.75f;  // lower and upper end of the arrows, m

Color Shining(const Color& tint, float strength) {
  return {tint.r * strength, tint.g * strength, tint.b * strength, 1};
}
}  // namespace

RedWallService::RedWallService(engine::World& world, LevelRoadService& road,
                               StaticDataService& staticData)
    : _world(world), _road(road), _staticData(staticData) {}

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
  // The red wall looks like a soft rail of light. It fades upward and downward, because sharp edges
  // would look like a laser beam across the picture.
  constexpr Level Low[] = {{0, 0}, {0.25f, 0.35f}, {0.4f, 1}, {0.55f, 0.4f}, {1.24f, 0}};
  constexpr Level High[] = {{1.24f, 0.1f}, {2.4f, 0.45f}, {2.6f, 1},     {2.8f, 0.5f},
                            {4, 0.4f},     {4.2f, 0.8f},  {4.4f, 0.35f}, {5.48f, 0}};
  _low = {};
  _high = {};
  constexpr float PieceLength = 1000;  // m
  const float end = startDistance + length + LengthPastFinish;
  for (float from = startDistance + Step; from < end; from += PieceLength) {
    const float to = std::min(from + PieceLength, end);
    _low.pieces.push_back(BuildPiece(_low, Low, from, to));
    _high.pieces.push_back(BuildPiece(_high, High, from, to));
  }
  SetVisible(true);
  BuildSides();
}

SceneObject& RedWallService::BuildPiece(const Wall& wall, std::span<const Level> levels, float from,
                                        float to) {
  engine::MeshBuilder light;
  light.surface = engine::Surface::Glowing;
  const Color& tint = _staticData.Wall().Material.Tint;
  for (float at = from; at < to; at += Step) {
    const float next = std::min(at + Step, to);
    if (!_road.CanGetDataAtDistance(next) && _road.HasRoad()) break;
    const float height = _road.PointOnDistance(at).y, nextHeight = _road.PointOnDistance(next).y;
    for (size_t i = 1; i < levels.size(); ++i) {
      const auto [low, lowStrength] = levels[i - 1];
      const auto [high, highStrength] = levels[i];
      const Color lower = Shining(tint, lowStrength), upper = Shining(tint, highStrength);
      light.Quad({{{0, height + low, at},
                   {0, height + high, at},
                   {0, nextHeight + high, next},
                   {0, nextHeight + low, next}}},
                 {lower, upper, upper, lower});
    }
  }
  if (&wall == &_low) AddArrows(light, from, to);
  SceneObject& piece = _world.Create("Wall_" + std::to_string(static_cast<int>(from)));
  auto& renderer = piece.Add<engine::MeshRenderer>();
  renderer.mesh = light.Build();
  renderer.material = wall.light;
  return piece;
}

void RedWallService::AddArrows(engine::MeshBuilder& light, float from, float to) const {
  const auto& [look, scale] = _staticData.Wall();
  const float every = look.ArrowEvery / scale.y;
  if (!(every > 0) || !std::isfinite(every)) return;
  const int rows = std::max(1, static_cast<int>(scale.x));
  const float height = (ArrowsHigh - ArrowsLow) / static_cast<float>(rows);
  // The arrows are brightest at their tips.
  const Color bright = Shining(look.Tint, look.ArrowStrength), faint = Shining(look.Tint, 0.2f);
  // The distance between two arrows on the wall is `every`. Each arrow's place is a multiple of it,
  // so that the row continues from one piece of the wall to the next.
  for (float at = std::ceil(from / every) * every; at < to; at += every) {
    if (!_road.CanGetDataAtDistance(at + look.ArrowLength) && _road.HasRoad()) return;
    const auto point = [&](float ahead, float above) {
      return Vector3{0, _road.PointOnDistance(at + ahead).y + above, at + ahead};
    };
    const float thick = look.ArrowLength / 3, tip = look.ArrowLength - thick;
    for (int row = 0; row < rows; ++row) {
      const float low = ArrowsLow + height * static_cast<float>(row);
      const float middle = low + height / 2, high = low + height;
      light.Quad({point(0, low), point(tip, middle), point(tip + thick, middle), point(thick, low)},
                 {faint, bright, bright, faint});
      light.Quad(
          {point(0, high), point(thick, high), point(tip + thick, middle), point(tip, middle)},
          {faint, faint, bright, bright});
    }
  }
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
      .transform.SetPosition({RightSteerBorder + BorderToSolidWall, 0, 0});
  _leftSide = side("LeftSide", engine::Right);
}

void RedWallService::Set(LineCount lines) {
  _leftBorder = LeftSteerBorder(lines);
  for (const Wall* wall : {&_low, &_high})
    for (const auto& piece : wall->pieces)
      if (piece) piece->transform.SetPosition({_leftBorder - BorderToRedWall, 0, 0});
  if (_leftSide) _leftSide->transform.SetPosition({_leftBorder - BorderToSolidWall, 0, 0});
}

void RedWallService::SetVisible(bool isVisible) {
  for (Wall* wall : {&_low, &_high}) {
    wall->isEnabled = isVisible;
    wall->Show();
  }
}

void RedWallIntensity::OnUpdate() {
  constexpr float GlowDistance = 3;         // the wall glows if a bike is this close, m
  constexpr float LeastBrightness = 0.03f;  // the red wall always glows at least this much
  // The upper part of the red wall begins to glow when a bike is `Jump` m above the road. At
  // `HighJump` m it is brightest.
  constexpr float Jump = 1, HighJump = 2.5f;
  const engine::Vector3 place = transform.Position();
  const float nearness = 1 - engine::Clamp01((place.x - _walls->LeftBorder()) / GlowDistance);
  _walls->SetAlpha(engine::Lerp(LeastBrightness, 1, nearness));
  const float ground = nearness > 0 && _road->HasRoad() ? _road->ClosestPointOnRoad(place).y : 0;
  _walls->SetBigAlpha(std::min(nearness, engine::InverseLerp(Jump, HighJump, place.y - ground)));
}

void RedWallIntensity::OnDisabled() {
  _walls->SetAlpha(0);
  _walls->SetBigAlpha(0);
}

}  // namespace game
