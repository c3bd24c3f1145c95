// Fits views to the screen. All views are made for a screen of 9:16. On a wider screen, the
// interface covers more of the height and could hide the rider. A taller screen would cut off the
// sides.
#pragma once
namespace engine {
class World;
}

namespace game {

/// How much the interface covers at the top and at the bottom. The unit is that of the interface:
/// the screen is 1440 units wide.
struct CoveredParts {
  float above = 0, below = 0;
};

struct FittedView {
  float fieldOfView = 60;  // degrees
  float lifted = 0;        // the camera looks up by this angle, degrees
  float farther = 1;       // factor of the distance between the camera and what it shows
};

/// Fits a view to a screen. `fieldOfView` is the field of view on a screen of 9:16. If more must
/// fit into the picture, widens the view and also moves the camera back. A very wide view alone
/// would look distorted.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView, float widthToHeight);
/// Fits a view to the screen on which this world is shown.
FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView,
                         const engine::World& world);
/// Widens a view on a screen taller than 9:16. The screen then shows as much to the sides as 9:16,
/// and more above and below. Returns the field of view in degrees.
float FitToWidth(float fieldOfView, const engine::World& world);

}  // namespace game
