// Fits a view to the part of the screen that the interface leaves free. All views are made for a
// 9:16 screen. On a wider screen the interface covers more of the height, and could hide the rider.
#pragma once
#include "engine/scene/ref.h"

namespace engine {
class Camera;
}

namespace game {

/// Height that the interface covers at the top and at the bottom. The unit is 1/1440 of the
/// screen's width.
struct CoveredParts {
  float above = 0, below = 0;
};

struct FittedView {
  float fieldOfView = 60;  // degrees
  float lifted = 0;        // degrees by which the camera looks higher
  float farther = 1;       // factor of the camera's distance
};

/// Fits a view with this `fieldOfView` on a 9:16 screen to another screen. Widens the view and also
/// moves the camera back, because a very wide view looks distorted.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView, float widthToHeight);
/// Fits the view to the free part of this camera's screen.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView,
                         const engine::Camera& camera);

}  // namespace game
