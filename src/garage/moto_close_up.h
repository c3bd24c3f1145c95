// Zooms the garage's camera to the bike. The whole bike stays visible while it turns. The bike's
// name never hides the rider's helmet, and no button covers the bike.
//
//   _closeUp.Begin(*_stage->motoPosition);                      // after another bike was put there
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
    float shape;    // width of the image divided by its height
    float nameEnd;  // right end of the bike's name at the top, from -1 (left) to 1
    float hand;     // -1 if the image is mirrored, else 1
    /// The lower left corner of the button over the image, from -1 to 1.
    engine::Vector2 button{1, 1};
  };

  void Begin(const engine::SceneObject& moto);
  /// Adjusts the camera smoothly. Widens the view at once if the bike would be cut off.
  void Move(MotoPreviewService& stage, const Picture& picture, float seconds);

 private:
  std::vector<engine::Vector3> _outline;  // points around the bike, relative to its stand, m
  float _halfHeight = 0;  // half the height that the camera sees at a distance of one metre, m
};

}  // namespace game
