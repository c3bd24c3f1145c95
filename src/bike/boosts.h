// What boosters and damage change on one bike during a race. The default values change nothing.
#pragma once
#include <functional>
#include <limits>

namespace game {

struct Boosts {
  float power = 1;     // factor of the engine's force
  float topSpeed = 1;  // factor of the top speed
  float grip = 1;
  float brakes = 1;  // factor of the force that slows the bike when the player lets go
  float worn = 1;    // factor of the grip; below 1 if the wheels are bent
  float armour = 1;  // factor of the damage that the bike can take
  float sound = 1;   // factor of the pitch of the engine's sound
  float mostDamage = std::numeric_limits<float>::max();  // most damage that one crash can do

  /// Decides whether a blow hurts the bike, from the speed of the blow in m/s. If not set, every
  /// blow hurts.
  std::function<bool(float)> counts;
  bool Counts(float blow) const { return !counts || counts(blow); }
};

}  // namespace game
