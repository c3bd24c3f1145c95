// Records the path of a bike, a point every 3 m. After a crash the bike is put back on it.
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

  /// The oldest point comes first.
  const std::vector<Point>& Path() const { return _path; }
  /// Drops all but the first `count` points.
  void KeepFirst(size_t count);

 protected:
  void OnUpdate() override;

 private:
  void MoveBack(float way);

  std::vector<Point> _path;
  bool _isEnabled = false;
  float _last = 0;               // z of the last point
  engine::Vector2 _clamp{0, 0};  // lowest and highest x
};

}  // namespace game
