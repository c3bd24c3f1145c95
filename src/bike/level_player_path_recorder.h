// Remembers the line that a bike has ridden, a point every 3 m: after a crash it is put back there.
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

  /// From here on. The race calls it for every bike.
  void Enable();
  void Disable() { _isEnabled = false; }

  /// The oldest first.
  const std::vector<Point>& Path() const { return _path; }
  /// Forgets what came after the first `count` points.
  void KeepFirst(size_t count);

 protected:
  void OnUpdate() override;

 private:
  void MoveBack(float way);

  std::vector<Point> _path;
  bool _isEnabled = false;
  float _last = 0;               // z of the last point
  engine::Vector2 _clamp{0, 0};  // x from and to
};

}  // namespace game
