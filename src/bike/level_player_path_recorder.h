// Records the path of a bike, one point every 3 m. After a crash the bike continues on this path.
#pragma once
#include "data/mission_static_data.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class MotoDeath;
class SteerTargetSetter;
class WorldLoop;

class LevelPlayerPathRecorder : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<MotoDeath> death;
  engine::Ref<CarControl> control;
  engine::Ref<SteerTargetSetter> steerTarget;

  void Constructor(WorldLoop& loop);

  /// Starts recording. The race calls it for every bike.
  void Enable();
  void Disable() { _isEnabled = false; }

  /// Returns the path, with the oldest point first.
  const std::vector<Point>& Path() const { return _path; }
  /// Keeps the first `count` points of the recorded path and drops the rest.
  void KeepFirst(size_t count);

 protected:
  void OnUpdate() override;

 private:
  void MoveBack(float lapLength);

  std::vector<Point> _path;
  bool _isEnabled = false;
  float _lastZ = 0;  // z of the last recorded point, m
  // Range of x that is recorded; points outside are moved to its border.
  engine::Vector2 _clamp{0, 0};
};

}  // namespace game
