// Fits a view to the part of the screen that the interface leaves free. Views are made for a 9:16
// screen. On a wider one the interface takes more of the height and would cover the rider.
#pragma once
#include "engine/scene/ref.h"

namespace engine {
class Camera;
}

namespace game {

/// Height that the interface covers at the top and the bottom. The screen is 1440 units wide.
struct CoveredParts {
  float above = 0, below = 0;
};

struct FittedView {
  float fieldOfView = 60;  // degrees
  float lifted = 0;        // degrees that the camera looks higher
  float farther = 1;       // times the distance
};

/// Fits a view that has this `fieldOfView` on a 9:16 screen. It widens the view and also moves the
/// camera back, because a very wide view looks distorted.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView, float widthToHeight);
/// Does the same for the screen that this camera draws to.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView,
                         const engine::Camera& camera);

}  // namespace game
