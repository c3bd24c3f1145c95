// How near the garage looks at a bike: all of it is in the picture, however it is turned, and the
// rider's helmet is never behind the bike's name, nor a mirror close to the button beside it.
//
//   _closeUp.Begin(*_stage->motoPosition);                      // another bike stands there
//   _closeUp.Move(*_stage, picture, Time::RealDelta());         // each frame
#pragma once
#include <vector>

#include "engine/math.h"

namespace engine {
class SceneObject;
}

namespace game {

class MotoPreviewService;

class MotoCloseUp {
 public:
  struct Picture {
    float shape;    // its width by its height
    float nameEnd;  // where the name at its upper edge ends: -1 to 1, from left to right
    float hand;     // -1: it is mirrored; else 1
    /// Right and above of here a button lies over it: -1 to 1.
    engine::Vector2 button{1, 1};
  };

  void Begin(const engine::SceneObject& moto);
  /// Smoothly, but for what would be cut off.
  void Move(MotoPreviewService& stage, const Picture& picture, float seconds);

 private:
  std::vector<engine::Vector3> _outline;  // m, from the middle of its stand
  float _half = 0;                        // of the picture's height, as it is a metre away
};

}  // namespace game
