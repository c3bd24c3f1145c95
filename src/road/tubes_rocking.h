// Moves parts of models all the time, such as an oil pump or a big wheel.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class TubesRocking : public engine::Component {
 public:
  // Names of the model parts that move.
  static constexpr const char *Rocks = "Rocking", *TurnsRound = "Turning";

  /// Returns the angle of a moving part at `time` s, in degrees. Use a different `time` for each
  /// object, so that they do not move alike.
  static float Angle(bool isRocking, float time);

  // Set by the template that builds this object.
  bool isRocking = true;

 protected:
  void OnUpdate() override;
};

}  // namespace game
