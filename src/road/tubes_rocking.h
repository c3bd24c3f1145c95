// Parts of models that never rest: a pump nods, a fair's wheel turns.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class TubesRocking : public engine::Component {
 public:
  // How parts of models are named that do so.
  static constexpr const char *Rocks = "Rocking", *TurnsRound = "Turning";

  /// Of such a part, in degrees. `time` in s: whoever is ahead of the others adds something.
  static float Angle(bool isRocking, float time);

  // Set by the template.
  bool isRocking = true;

 protected:
  void OnUpdate() override;
};

}  // namespace game
