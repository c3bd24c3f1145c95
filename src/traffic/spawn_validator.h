// Zones where no traffic car may appear. Cars may still drive through these zones.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/math.h"

namespace game {

class SpawnValidator {
 public:
  struct Zone {
    float from = 0, to = 0;               // start and end of the zone, m along the road
    engine::Vector2 across{-1000, 1000};  // least and greatest x of the zone
  };
  std::vector<Zone> NotAllowableZones;

  bool IsInvalid(engine::Vector3 position) const {
    return std::ranges::any_of(NotAllowableZones, [&](const Zone& zone) {
      return position.z >= zone.from && position.z <= zone.to && position.x >= zone.across.x &&
             position.x <= zone.across.y;
    });
  }
};

}  // namespace game
