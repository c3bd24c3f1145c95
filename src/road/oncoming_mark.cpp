#include "road/oncoming_mark.h"

#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "race/race.h"
#include "road/level_road_service.h"

namespace game {

using engine::Vector3;

namespace {

constexpr float ArrowSpacing = 12;   // m
constexpr float ArrowLength = 3.8f;  // m

/// Builds a glowing arrow that is brightest at its tip.
std::shared_ptr<engine::Mesh> DrawArrow() {
  constexpr float Thickness = 1.3f;  // thickness of the arrow's strokes, m
  constexpr float HalfWidth = 0.8f;  // half the width of the arrow, m
  constexpr int Steps = 5;
  engine::MeshBuilder arrow;
  arrow.surface = engine::Surface::Glowing;
  for (int i = 0; i < Steps; ++i) {
    const float from = float(i) / Steps, to = float(i + 1) / Steps;
    const float bright = 1 - 0.3f * from;
    arrow.color = {bright, 0.36f * bright, 0.02f * bright, 1};
    for (const float side : {-HalfWidth, HalfWidth}) {
      const auto point = [&](float along, float behind) {
        return Vector3{side * along, 0, (ArrowLength - Thickness) * along + behind};
      };
      if (side < 0)
        arrow.Quad(point(from, 0), point(to, 0), point(to, Thickness), point(from, Thickness));
      else
        arrow.Quad(point(from, 0), point(from, Thickness), point(to, Thickness), point(to, 0));
    }
  }
  return arrow.Build();
}

/// Returns the brightness of an arrow `ahead` m in front of the bike. Near arrows fade out, because
/// they would look larger than the rider. `lastArrow`: m from the bike to the last arrow.
float ArrowBrightness(float ahead, float lastArrow) {
  constexpr float FadedOut = 7, FullyBright = 17;  // m from the bike to an arrow
  return engine::InverseLerp(FadedOut, FullyBright, ahead) *
         engine::InverseLerp(lastArrow, lastArrow - 2 * ArrowSpacing, ahead);
}

}  // namespace

void OncomingMark::Constructor(Race& race, LevelDescriptionService& levels,
                               LevelRoadService& road) {
  _race = &race;
  _levels = &levels;
  _road = &road;
}

void OncomingMark::OnStart() {
  const auto& level = _levels->ForLevel(_race->level);
  const auto isOncoming = [&](float x) {
    return IsOncomingLane(level.TrafficType, level.LineCount, x);
  };
  const float x = transform.Position().x;
  if (!_road->HasRoad() || isOncoming(NearestOwnLane(level.TrafficType, level.LineCount, x)))
    return SetEnabled(false);
  const auto mesh = DrawArrow();
  for (float middle = LaneWidth / 2; middle > LeftEdge(level.LineCount); middle -= LaneWidth) {
    if (!isOncoming(middle)) continue;
    _lanes.push_back({.middle = middle});
    for (Arrow& arrow : _lanes.back().arrows) arrow = AddArrow(mesh);
  }
}

OncomingMark::Arrow OncomingMark::AddArrow(const std::shared_ptr<engine::Mesh>& mesh) {
  auto& object = this->object.world.Create("OncomingMark");
  auto& renderer = object.Add<engine::MeshRenderer>();
  renderer.mesh = mesh;
  renderer.material = std::make_shared<engine::Material>();
  renderer.material->kind = engine::Material::Kind::Light;
  object.SetActive(false);
  return {renderer.material, object};
}

void OncomingMark::OnUpdate() {
  constexpr float FadeTime = 0.25f;  // s in which the warning arrows appear or disappear
  // The warning arrows appear when the player is this far inside a lane of oncoming cars, m.
  constexpr float EdgeDistance = 0.3f;
  const float x = transform.Position().x;
  for (Lane& lane : _lanes) {
    // After the finish no cars come toward the player, so the warning arrows fade.
    const bool isHere =
        !_race->IsOver() && std::abs(x - lane.middle) < LaneWidth / 2 - EdgeDistance;
    const float before = lane.light;
    lane.light = engine::Clamp01(before + (isHere ? 1.f : -1.f) * engine::Time::Delta() / FadeTime);
    if (before > 0 || lane.light > 0) Place(lane);
  }
}

/// Places the arrows at fixed points on the road. An arrow that the bike has passed moves to the
/// far end of the row.
void OncomingMark::Place(Lane& lane) const {
  constexpr float Height = 0.05f;  // height of the arrows above the asphalt, m
  const float bike = transform.Position().z;
  float at = std::ceil(bike / ArrowSpacing) * ArrowSpacing;
  for (const Arrow& arrow : lane.arrows) {
    const float light = lane.light * ArrowBrightness(at - bike, ArrowSpacing * (ArrowsPerLane - 1));
    const bool isSeen = light > 0 && _road->CanGetDataAtDistance(at + ArrowLength);
    arrow.object->SetActive(isSeen);
    if (isSeen) {
      const auto point = [&](float z) {
        return Vector3{lane.middle, _road->PointOnDistance(z).y + Height, z};
      };
      arrow.light->tint.a = light;
      arrow.object->transform.SetPosition(point(at));
      arrow.object->transform.SetRotation(
          engine::LookRotation(point(at + ArrowLength) - point(at)));
    }
    at += ArrowSpacing;
  }
}

void OncomingMark::OnDestroyed() {
  for (const Lane& lane : _lanes)
    for (const Arrow& arrow : lane.arrows)
      if (arrow.object) arrow.object->Destroy();
}

}  // namespace game
