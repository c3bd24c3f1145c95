// Keeps the list of cars that riders see. The current spawner writes the list. Without a spawner
// the road is empty.
#pragma once
#include "road/lanes.h"
#include "traffic/lane_shift.h"
#include "traffic/road_traffic.h"

namespace game {

class RoadTrafficService final : public IRoadTraffic {
 public:
  // The current spawner sets all these fields.
  const void* writer = nullptr;  // the current spawner; null if the road is empty
  std::vector<CarOnRoad> cars;
  float speed = 25;          // speed of cars in the player's direction, m/s
  float speedOpposite = 25;  // speed of cars that drive toward the player, m/s
  bool isHighway = false;
  bool isWrongWay = false;
  float ownSideFrom = 0;  // x where the lanes in the player's direction begin
  const std::vector<LaneShift>* detours = nullptr;  // detours on the player's half of the road

  void Clear() { *this = {}; }

  const std::vector<CarOnRoad>& CarsOnRoad() const override { return cars; }
  float TrafficSpeed() const override { return speed; }
  float HandOfTraffic() const override { return 1; }  // traffic drives on the right
  bool IsHighway() const override { return isHighway; }
  bool IsWrongWay() const override { return isWrongWay; }
  bool IsOwnSide(float x) const override { return x >= ownSideFrom; }
  float LineAt(float z, float x) const override {
    if (detours && std::abs(x) < LaneWidth)
      for (const LaneShift& detour : *detours) x = detour.LineAt(z, x);
    return x;
  }
};

}  // namespace game
