/*
 * Picks the traffic rules that apply to each new car. The constructor sorts the stretches by
 * start, and the other methods rely on that order. OnCarSpawn must run before the car's spacing,
 * speed and side are read, because it switches the current rules.
 */
#include "traffic/traffic_settings_applicator.h"

#include <algorithm>

#include "data/level_static_data.h"

namespace game {

TrafficSettingsApplicator::TrafficSettingsApplicator(const ScriptableAccident& level)
    : _default(level.DefaultTrafficSettings),
      _current(_default),
      _levelStart(static_cast<float>(level.StartDistance)) {
  for (const legacy::TrafficSettings& setting : level.TrafficSettings) {
    if (setting.IsObstacle) continue;
    _settings.push_back(setting);
    // Stretches with equal starts keep the level's order.
    for (size_t i = _settings.size() - 1; i > 0 && _settings[i].Start < _settings[i - 1].Start; --i)
      std::swap(_settings[i], _settings[i - 1]);
  }
}

std::vector<SpawnValidator::Zone> TrafficSettingsApplicator::ZonesWithoutCars() const {
  std::vector<SpawnValidator::Zone> zones;
  for (size_t i = 0; i < _settings.size(); ++i) {
    if (!_settings[i].IsCoin && _settings[i].SpawnRateCoefficient > 0) continue;
    const float to = i + 1 < _settings.size() ? float(_settings[i + 1].Start) : INFINITY;
    zones.push_back({_levelStart + float(_settings[i].Start), _levelStart + to});
  }
  return zones;
}

void TrafficSettingsApplicator::OnCarSpawn(float z) {
  // With a Count of 3, the car that enters and the next two follow the stretch; the fourth
  // restores the default. A Count of 0 lasts until the next stretch.
  if (_carsLeft > 0 && --_carsLeft == 0) _current = _default;
  for (; _next < _settings.size() && z >= _levelStart + float(_settings[_next].Start); ++_next) {
    _current = _settings[_next];
    _carsLeft = _current.Count;
  }
}

float TrafficSettingsApplicator::SpaceAfter(float space) const {
  const float rate = _current.SpawnRateCoefficient;
  // A rate of 2 halves the space; a rate of 0 must not divide.
  return std::max(rate > 0 ? space / rate : space, _current.MinDistanceFromLastSpawnPos);
}

float TrafficSettingsApplicator::Speed(bool isOncoming) const {
  return isOncoming ? _current.LeftSpeedCoefficient : _current.RightSpeedCoefficient;
}

/// True if cars may appear on this side of the road. If the level does not choose a side for this
/// stretch of the road, cars appear on both sides.
bool TrafficSettingsApplicator::IsOpen(Side side) const {
  const auto [left, right] = std::pair(_current.probability.x, _current.probability.y);
  // For example, (-1, 0) opens only the left side.
  return left == right || (side == Side::Left ? left < 0 : right > 0);
}

}  // namespace game
