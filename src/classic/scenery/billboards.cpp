#include "classic/scenery/billboards.h"

#include <algorithm>
#include <optional>

#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/device/network.h"
#include "race/race.h"
#include "road/road_layout.h"
#include "road/road_things.h"

namespace classic {

bool SayolloListener::SDKActive() const {
  return _network.IsReachable();
}

// --- distance to the player

engine::Routine FarSayolloBannerChecker::LoopCheck() {
  const auto check = [this] {
    if (_race->player) CheckFar(_race->player->transform.Position().z, transform.Position().z);
  };
  co_await engine::NextFrame();
  check();
  // Waits a random number of frames, so that the billboards do not all check in the same frame.
  for (int frames = engine::looks::Range(0, 120); frames > 0; --frames)
    co_await engine::NextFrame();
  while (true) {
    check();
    co_await engine::Seconds(_parameters->SayolloRadiusRefreshTime);
  }
}

void FarSayolloBannerChecker::CheckFar(float player, float billboard) {
  const bool isFar = billboard < player - float(_parameters->SayolloBannersRadiusBack) ||
                     billboard > player + float(_parameters->SayolloBannersRadius);
  if (isFar == _isFarOrBehind) return;
  _isFarOrBehind = isFar;
  Changed();
}

void SayolloBannerActivator::OnStart() {
  checker->Changed.Add(this, &SayolloBannerActivator::OnStateChanged);
  OnStateChanged();
  checker->LoopCheck();
}

void SayolloBannerActivator::OnStateChanged() {
  banner->SetActive(_listener->SDKActive() && !checker->IsFarOrBehind() &&
                    _parameters->UseSayolloBanners);
}

// --- finding free places

namespace {
constexpr float FreeRoadLength = 7;  // length of free road that a board needs, m
constexpr float SearchStep = 3;      // distance to the next place to try, m
}  // namespace

bool IsFreeBeside(const game::RoadLayout& road, float x, float z) {
  constexpr float HalfWidth = 4.2f;  // free space that a board needs on each side, m
  // Lowest ground on which a board may stand, compared with the height of the road, m.
  constexpr float LowestGround = -2.5f;
  if (road.IsCovered(z) || road.IsCovered(z - FreeRoadLength) || z > road.Length()) return false;
  if (road.LandHeight(x, z) - road.Height(z) < LowestGround) return false;
  if (road.IsOnSlipRoad({.model = {}, .pose = {{x, 0, z}}})) return false;
  return std::ranges::none_of(
      road.Things(z - 60, z + FreeRoadLength), [&](const game::RoadThing& thing) {
        const engine::Vector3 place = thing.pose.position;
        return std::abs(place.x - x) < HalfWidth && std::abs(place.z - z) < FreeRoadLength;
      });
}

void Billboards::Constructor(game::Race& race, game::LevelDescriptionService& levels,
                             game::GameFactory& factory) {
  _race = &race;
  _levels = &levels;
  _factory = &factory;
}

void Billboards::Begin() {
  const auto road = world.Find<game::RoadThings>();
  if (!road) return;
  const auto& level = _levels->ForLevel(_race->level);
  Put(road->road, float(level.StartDistance), level.FinishDistance()).Forget();
}

engine::Task<> Billboards::Put(std::shared_ptr<const game::RoadLayout> road, float start,
                               float finish) {
  constexpr const char* Posters[]{"Classic/Poster/trams", "Classic/Poster/tea",
                                  "Classic/Poster/tyres"};
  int number = 0;
  for (float at = start + first; at < finish; at += every, ++number) {
    const float x = number % 2 == 0 ? right : left;
    float z = at;
    while (z < at + every / 2 && !IsFreeBeside(*road, x, z)) z += SearchStep;
    if (z >= at + every / 2) continue;
    co_await _factory->Create(Posters[number % 3], engine::Ref(object),
                              engine::Pose{{x, road->LandHeight(x, z), z}});
  }
}

}  // namespace classic
