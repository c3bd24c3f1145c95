// Temporary effects on one bike, on top of its own values and its upgrades. The defaults change
// nothing.
#pragma once
#include <functional>
#include <limits>

namespace game {

struct Boosts {
  float power = 1;     // factor of the engine's force
  float topSpeed = 1;  // factor of the top speed
  float grip = 1;
  float worn = 1;    // factor of the grip, below 1 with bent wheels
  float armour = 1;  // factor of the damage that the bike can take
  float sound = 1;   // factor of the engine sound's pitch
  float mostDamage = std::numeric_limits<float>::max();  // limit for the damage of one crash

  /// Decides whether a blow hurts the bike. Gets the speed of the blow in m/s. If not set, every
  /// blow hurts.
  std::function<bool(float)> counts;
  bool Counts(float blow) const { return !counts || counts(blow); }
};

}  // namespace game
