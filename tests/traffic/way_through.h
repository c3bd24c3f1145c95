// Checks that the traffic always leaves a way for the player. For this, it notes all places across
// the road that a player could have reached without a crash.
#pragma once
#include <vector>

#include "engine/physics/physics.h"
#include "road/lanes.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/closed_lanes.h"

namespace game {

class WayThrough {
 public:
  static constexpr float HalfWidth = 0.4f;       // half the width of bike and rider, m
  static constexpr float HalfLength = 1.2f;      // half the length of a bike, m
  static constexpr float PlaceWidth = 1 / 16.f;  // the road is divided into places this wide, m

  /// `steerSpeed` is how fast the player moves sideways, m/s. The default is only half the speed of
  /// a real bike, so that there is also a way for players who steer slowly.
  explicit WayThrough(LineCount lines, float steerSpeed = 5)
      : _steerSpeed(steerSpeed),
        _left(LeftSteerBorder(lines)),
        _open(size_t((RightSteerBorder - _left) / PlaceWidth) + 1, true) {}

  /// Moves the player on to `z` in one frame. Returns false if the player cannot avoid a crash.
  bool Ride(float z, const CarEnemySpawner& traffic) {
    Spread();
    for (const auto& closure : traffic.closedLanes->All()) Close(z, closure.works->Blocked());
    for (const auto& car : traffic.ActiveUnits())
      if (std::abs(car->CarPosition().z - z) < 20)
        Close(z, car->Get<engine::Collider>()->WorldBounds());
    return std::ranges::count(_open, true) > 0;
  }

 private:
  void Close(float z, const engine::Bounds& body) {
    if (body.min.z > z + HalfLength || body.max.z < z - HalfLength) return;
    for (size_t i = 0; i < _open.size(); ++i) {
      const float x = _left + PlaceWidth * float(i);
      if (x > body.min.x - HalfWidth && x < body.max.x + HalfWidth) _open[i] = false;
    }
  }

  /// Adds the places that the player can reach by steering in this frame.
  void Spread() {
    _reach += _steerSpeed * engine::Time::RealDelta();
    for (; _reach >= PlaceWidth; _reach -= PlaceWidth) {
      const std::vector<bool> before = _open;
      for (size_t i = 0; i < _open.size(); ++i)
        if ((i > 0 && before[i - 1]) || (i + 1 < _open.size() && before[i + 1])) _open[i] = true;
    }
  }

  float _steerSpeed;        // sideways speed of the player, m/s
  float _left;              // x of the leftmost place that a bike can reach, m
  std::vector<bool> _open;  // for each place from left to right: true if the player could be there
  // Sideways movement that is not added to `_open` yet, m. Always less than the width of a place.
  float _reach = 0;
};

}  // namespace game
