#include "crash/safe_return.h"

#include "bike/moto_death.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "effects/nitro_visuals.h"
#include "engine/render/mesh_renderer.h"
#include "race/race.h"
#include "road/lanes.h"
#include "road/road_hazards.h"

namespace game {

using engine::Vector3;

void SafeReturn::Constructor(Race& race, LevelDescriptionService& levels, RoadHazards& hazards,
                             engine::Physics& physics) {
  _race = &race;
  _levels = &levels;
  _hazards = &hazards;
  _physics = &physics;
}

Vector3 SafeReturn::MakeSafePlaceNear(Vector3 place) {
  // Looks for the road up to this many metres above and below the crash, which may have been on a
  // ramp.
  constexpr float SearchHeight = 3;
  const auto& level = _levels->ForLevel(_race->level);
  place.x = NearestOwnLane(level.TrafficType, level.LineCount, place.x);
  constexpr float Room = 3;            // m between the returning bike and an obstacle
  constexpr float RoomAhead = 30;      // m that a bike needs to get past an obstacle ahead
  constexpr float FreeOfTrains = 300;  // removes trains and falling stones this far ahead, m
  _hazards->MakeWay(place.z - Room, place.z + FreeOfTrains);
  for (const auto& [blocked, speed] : _hazards->Between(place.z - Room, place.z + RoomAhead))
    if (speed == 0 && blocked.min.x < place.x && blocked.max.x > place.x)
      place.z = std::max(place.z, blocked.max.z + Room);
  const auto ground = _physics->Raycast(place + engine::Up * SearchHeight, -engine::Up,
                                        2 * SearchHeight, engine::LayerBit(Layer::Level));
  return ground ? ground->point : place;
}

void SafeReturn::Begin() {
  death->Spare(Duration);
  _flicker = Flicker();
}

engine::Routine SafeReturn::Flicker() {
  constexpr float VisibleTime = 0.14f;  // the flickering bike is fully visible for this time, s
  constexpr float FaintTime = 0.08f;    // the flickering bike is then pale for this time, s
  for (float time = 0; time + VisibleTime + FaintTime < Duration; time += VisibleTime + FaintTime) {
    co_await engine::Seconds(VisibleTime);
    Fade();
    co_await engine::Seconds(FaintTime);
    Show();
  }
}

/// Makes the bike, its flames and its rider partly transparent. They stay visible, because the road
/// would look empty without them.
void SafeReturn::Fade() {
  constexpr float FaintOpacity = 0.7f;
  const auto fade = [this](const auto& renderers) {
    for (const auto& renderer : renderers) {
      renderer->share = FaintOpacity;
      _faint.push_back(renderer);
    }
  };
  fade(object.GetAllInChildren<engine::MeshRenderer>());
  fade(object.GetAllInChildren<engine::SkinnedRenderer>());
  fade(object.GetAllInChildren<ExhaustFlame>());
}

void SafeReturn::Show() {
  for (const auto& renderer : _faint)
    if (renderer) renderer->share = 1;
  _faint.clear();
}

}  // namespace game
