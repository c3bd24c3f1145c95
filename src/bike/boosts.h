// What helps or hinders one bike for a while, on top of what it is and what was bought for it. As
// it stands here it changes nothing.
#pragma once
#include <functional>
#include <limits>

namespace game {

struct Boosts {
  float power = 1;     // how hard it pulls
  float topSpeed = 1;  // how fast its throttle brings it
  float grip = 1;
  float worn = 1;                                        // what bent wheels leave of its grip
  float armour = 1;                                      // how much it can take
  float sound = 1;                                       // its engine's pitch
  float mostDamage = std::numeric_limits<float>::max();  // that one crash may cost

  /// Asked for each blow, with its speed in m/s; false: nothing has happened. None: all count.
  std::function<bool(float)> counts;
  bool Counts(float blow) const { return !counts || counts(blow); }
};

}  // namespace game
