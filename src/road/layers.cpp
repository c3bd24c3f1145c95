/*
 * Decides which physics layers collide, starting from none and then allowing the listed pairs. A
 * pair that is not in the list passes through each other: rivals and other bikes aside, Traffic
 * has no pair with Level, for example.
 */
#include "road/layers.h"

#include <utility>

namespace game {

void SetUpLayers(engine::Layers& layers) {
  using namespace Layer;
  layers.SetName(Vehicle, "vehicle");
  layers.SetName(Level, "level");
  layers.SetName(DamageToPlayer, "damage_to_player");

  // Each pair stands here once, in one order. Moving an object to another layer changes what it
  // hits: RestingProps meet vehicles and wheels, but HitProps meet only the level.
  constexpr std::pair<int, int> Meetings[] = {
      {Vehicle, Vehicle},
      {Vehicle, Level},
      {Vehicle, Stones},
      {Stones, Level},
      {Stones, Traffic},
      {Stones, FlyingRider},
      {Stones, KnockedOutCars},
      {Vehicle, RestingProps},
      {Vehicle, Traffic},
      {Vehicle, DamageToPlayer},
      {Vehicle, Walls},
      {Vehicle, Sensors},
      {Traffic, Sensors},
      {FarTraffic, Sensors},
      {Traffic, FlyingRider},
      {KnockedOutCars, Level},
      {KnockedOutCars, FlyingRider},
      {KnockedOutCars, Traffic},
      {FlyingRider, Level},
      {FlyingRider, Walls},
      {FlyingRider, Screens},
      {RestingRider, Level},
      {RestingRider, Walls},
      {RestingRider, Screens},
      {RestingProps, Level},
      {HitProps, Level},
      {PassedObstacles, Level},
      {DamageToPlayer, Level},
      {DamageToPlayer, Walls},
      {FallenBikes, Level},
      {FallenBikes, Walls},
      {FallenBikes, Traffic},
      {FallenBikes, KnockedOutCars},
      {Wheels, Level},
      {Wheels, Traffic},
      {Wheels, RestingProps},
      {Rails, KnockedOutCars},
      {Rails, Traffic},
  };
  // This must run before the pairs are set, because it clears the meetings of each layer and would
  // otherwise erase them.
  for (int layer = 0; layer < engine::Layers::Count; ++layer) layers.MeetOnly(layer, 0);
  for (const auto& [one, other] : Meetings) layers.SetMeeting(one, other, true);
}

}  // namespace game
