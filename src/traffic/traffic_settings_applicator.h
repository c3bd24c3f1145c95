// Gives stretches of a level's road a traffic of their own: denser, thinner, faster, on one side,
// or none at all. Each begins at its place and holds for so many cars, or until the next begins.
#pragma once
#include "data/legacy/traffic_settings.h"
#include "data/traffic_settings.h"
#include "traffic/spawn_validator.h"

namespace game {

struct ScriptableAccident;

class TrafficSettingsApplicator {
 public:
  /// The pattern everywhere.
  TrafficSettingsApplicator() = default;
  explicit TrafficSettingsApplicator(const ScriptableAccident& level);

  /// Lanes to close.
  const std::vector<legacy::TrafficSettings>& Obstacles() const { return _obstacles; }
  /// Where coins take the place of cars.
  std::vector<SpawnValidator::Zone> ZonesWithoutCars() const;

  /// One has come at this place along the road.
  void OnCarSpawn(float z);
  /// The world has moved back by one round of the road; the stretches do not come again.
  void MoveBack(float way) { _levelStart -= way; }
  /// m to the next car, where the level's pattern wants `space`.
  float SpaceAfter(float space) const;
  /// How many times as fast as the level's.
  float Speed(bool isOncoming) const;
  /// False: cars of this side are left out.
  bool IsOpen(Side side) const;

 private:
  std::vector<legacy::TrafficSettings> _settings, _obstacles;
  legacy::TrafficSettings _default, _current;
  float _levelStart = 0;  // m along the road
  size_t _next = 0;
  int _carsLeft = 0;
};

}  // namespace game
