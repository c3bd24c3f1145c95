#include "road/oncoming_mark.h"

#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "race/race.h"
#include "road/level_road_service.h"

namespace game {

using engine::Vector3;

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
  for (float middle = LaneWidth / 2; middle > LeftEdge(level.LineCount); middle -= LaneWidth)
    if (isOncoming(middle)) Draw(_lanes.emplace_back(Lane{.middle = middle}), level);
}

void OncomingMark::Draw(Lane& lane, const ScriptableAccident& level) const {
  constexpr float Every = 12, Length = 3.8f, Thick = 1.3f, HalfWidth = 0.8f;  // m
  constexpr float Height = 0.05f;                                             // m above the asphalt
  engine::MeshBuilder arrows;
  arrows.surface = engine::Surface::Glowing;
  arrows.color = {1, 0.36f, 0.02f, 1};
  const auto start = static_cast<float>(level.StartDistance);
  for (float at = start; at < level.FinishDistance(); at += Every) {
    if (!_road->CanGetDataAtDistance(at + Length)) break;
    const auto point = [&](float x, float ahead) {
      return Vector3{x, _road->PointOnDistance(at + ahead).y + Height, at + ahead};
    };
    for (const float side : {-HalfWidth, HalfWidth}) {
      const Vector3 tip = point(0, 0), inner = point(0, Thick);
      const Vector3 outer = point(side, Length - Thick), end = point(side, Length);
      if (side < 0)
        arrows.Quad(tip, outer, end, inner);
      else
        arrows.Quad(tip, inner, end, outer);
    }
  }
  lane.light = std::make_shared<engine::Material>();
  lane.light->kind = engine::Material::Kind::Light;
  lane.light->tint.a = 0;
  auto& object = this->object.world.Create("OncomingMark");
  object.transform.SetPosition({lane.middle, 0, 0});
  auto& renderer = object.Add<engine::MeshRenderer>();
  renderer.mesh = arrows.Build();
  renderer.material = lane.light;
  object.SetActive(false);
  lane.arrows = object;
}

void OncomingMark::OnUpdate() {
  constexpr float FadeIn = 0.25f;  // s
  constexpr float Within = 0.3f;   // m from the lane's border: on the yellow line he is not in it
  const float x = transform.Position().x;
  for (Lane& lane : _lanes) {
    if (!lane.arrows) continue;
    const bool isHere = std::abs(x - lane.middle) < LaneWidth / 2 - Within;
    float& alpha = lane.light->tint.a;
    alpha = engine::Clamp01(alpha + (isHere ? 1.f : -1.f) * engine::Time::Delta() / FadeIn);
    lane.arrows->SetActive(alpha > 0);
  }
}

void OncomingMark::OnDestroyed() {
  for (const Lane& lane : _lanes)
    if (lane.arrows) lane.arrows->Destroy();
}

}  // namespace game
