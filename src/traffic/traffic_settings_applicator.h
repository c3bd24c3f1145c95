// Changes the traffic on stretches of a level: denser, thinner, faster, on one side only, or none
// at all. A stretch lasts for a number of cars, or until the next one begins.
#pragma once
#include "data/legacy/traffic_settings.h"
#include "data/traffic_settings.h"
#include "traffic/spawn_validator.h"

namespace game {

struct ScriptableAccident;

class TrafficSettingsApplicator {
 public:
  /// Uses the level's usual traffic everywhere.
  TrafficSettingsApplicator() = default;
  explicit TrafficSettingsApplicator(const ScriptableAccident& level);

  /// Lanes to close.
  const std::vector<legacy::TrafficSettings>& Obstacles() const { return _obstacles; }
  /// Stretches where coins replace cars.
  std::vector<SpawnValidator::Zone> ZonesWithoutCars() const;

  /// Counts a car that was placed at this z, and starts the next stretch if it is reached.
  void OnCarSpawn(float z);
  /// Moves the stretches back when the road starts again. They do not come a second time.
  void MoveBack(float way) { _levelStart -= way; }
  /// Distance to the next car, m. `space` is the usual distance.
  float SpaceAfter(float space) const;
  /// Factor of the level's speed.
  float Speed(bool isOncoming) const;
  /// False if cars of this side are left out.
  bool IsOpen(Side side) const;

 private:
  std::vector<legacy::TrafficSettings> _settings, _obstacles;
  legacy::TrafficSettings _default, _current;
  float _levelStart = 0;  // metres along the road
  size_t _next = 0;
  int _carsLeft = 0;
};

}  // namespace game
