// Changes the traffic on stretches of a level. Traffic can be denser, thinner, faster, on one side
// only, or absent. A stretch lasts for a number of cars, or until the next stretch begins.
#pragma once
#include "data/legacy/traffic_settings.h"
#include "data/traffic_settings.h"
#include "traffic/spawn_validator.h"

namespace game {

struct ScriptableAccident;

class TrafficSettingsApplicator {
 public:
  /// Without a level, changes nothing: the traffic is the same on the whole road.
  TrafficSettingsApplicator() = default;
  explicit TrafficSettingsApplicator(const ScriptableAccident& level);

  /// Returns the stretches without cars, for example where coins replace them.
  std::vector<SpawnValidator::Zone> ZonesWithoutCars() const;

  /// Counts a car that was placed at `z`. If a new stretch of road with other traffic rules begins
  /// before `z`, its rules apply from now on.
  void OnCarSpawn(float z);
  /// Moves the stretches back when a new lap begins (see WorldLoop). Stretches that are over do not
  /// come again.
  void MoveBack(float distance) { _levelStart -= distance; }
  /// Returns the distance to the next car, m. `space` is the usual distance.
  float SpaceAfter(float space) const;
  /// Returns the speed of the cars, as a factor of the level's usual speed.
  float Speed(bool isOncoming) const;
  /// False if no cars appear on this side of the road.
  bool IsOpen(Side side) const;

 private:
  std::vector<legacy::TrafficSettings> _settings;  // rules for stretches of road, sorted by Start
  legacy::TrafficSettings _default, _current;
  float _levelStart = 0;  // start of the level, m along the road
  size_t _next = 0;
  int _carsLeft = 0;
};

}  // namespace game
