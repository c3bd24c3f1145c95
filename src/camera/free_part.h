// Views are composed for a phone's picture, 9 to 16. Where a screen is wider the interface takes
// more of its height, and covers whom one wants to see: there the view is fitted to what is left
// free.
#pragma once
#include "engine/scene/ref.h"

namespace engine {
class Camera;
}

namespace game {

/// What the interface covers, in its units: a picture is 1440 wide.
struct CoveredParts {
  float above = 0, below = 0;
};

struct FittedView {
  float fieldOfView = 60;  // degrees
  float lifted = 0;        // degrees by which the eye looks higher
  float farther = 1;       // times as far away
};

/// `fieldOfView` is that of the composed view. Part of the way the eye steps back, for a wide angle
/// alone would bend what is near.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView, float widthToHeight);
/// For what this camera draws into.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView,
                         const engine::Camera& camera);

}  // namespace game
