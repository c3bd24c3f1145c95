/*
 * Picks a free spot beside the road when the ride begins and creates the accident there. Once it
 * exists, the accident gives its cars random colours, blinks its lights and destroys itself when
 * the player is far enough past.
 */
#include "classic/scenery/accident_exposition.h"

#include "classic/scenery/billboards.h"
#include "content/game_factory.h"
#include "race/race.h"
#include "road/road_layout.h"
#include "road/road_things.h"

namespace classic {

using engine::Time;

void AccidentExposition::OnStart() {
  for (const auto& car : cars)
    car->Set(engine::PaintSlot::Body, colors[engine::looks::Range(0, std::size(colors))]);
}

void AccidentExposition::OnUpdate() {
  constexpr double Blinks = 1.5;  // blinks per second
  // One blink takes 1 / 1.5 = 0.67 s, and the lights are on for the first half of it.
  const bool isLit = std::fmod(Time::Now() * Blinks, 1) < 0.5;
  for (const auto& light : lights) light->strength = isLit ? 1.4f : 0;
  if (_race->player && _race->player->transform.Position().z > transform.Position().z + behind)
    object.Destroy();
}

// With the defaults this tries 80, 83 and so on up to 227 m ahead; if none is free, the ride has
// no accident.
void AccidentSite::Begin() {
  const auto things = world.Find<game::RoadThings>();
  if (!things) return;
  const game::RoadLayout& road = *things->road;
  constexpr float PlaceSpacing = 3;  // distance between two tried places for the accident, m
  const float start = _race->player->transform.Position().z + ahead;
  for (float at = start; at < start + reach; at += PlaceSpacing)
    if (IsFreeBeside(road, side, at))
      return _factory
          ->Create(Address, engine::Ref(object),
                   engine::Pose{{side, road.LandHeight(side, at), at}})
          .Forget();
}

}  // namespace classic
