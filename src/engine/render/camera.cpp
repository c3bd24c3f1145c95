#include "engine/render/camera.h"

#include <algorithm>

namespace engine {

/// Measures the camera's speed. If the camera jumps to another place, the speed is 0. Uses the
/// median of three frames. Otherwise the speed blur would smear one picture when the camera avoids
/// something. In a pause, the last speed stays, and so does the look of the road.
void Camera::MeasureVelocity() {
  constexpr float JumpSpeed = 250;  // m/s; a faster camera has jumped to another place
  const Vector3 place = transform.Position();
  const Vector3 velocity = _hasLastPlace ? (place - _lastPlace) / Time::RealDelta() : Zero;
  if (Length(velocity) > JumpSpeed && !_cut) _cut = Zero;
  if (_cut) {
    _velocities.fill(*_cut * Time::Scale());
    _cut.reset();
    _isNewView = true;
  } else if (Time::Scale() > 0) {
    std::rotate(_velocities.begin(), _velocities.begin() + 1, _velocities.end());
    _velocities.back() = velocity;
  }
  _lastPlace = place;
  _hasLastPlace = true;
}

View Camera::GetView() const {
  // Seconds for which a frame is exposed, as in a film camera. The speed blur shows the distance
  // that the camera moves in this time: 0.55 m at 100 m/s.
  constexpr float Exposure = 0.55f / 100;
  View view;
  view.eye = transform.WorldPose();
  view.fieldOfView = fieldOfView;
  view.lens = lens;
  view.nearest = nearest;
  view.farthest = farthest;
  view.projection = projection;
  view.groundHeight = groundHeight;
  view.groundRise = groundRise;
  // `lens` enlarges the road, and its bend with it. Bending the road less makes up for that.
  view.roadBend = roadBend / (lens * lens);
  view.travel = Velocity() * (Exposure * speedBlur);
  if (const auto bloom = Get<BloomEffect>()) view.bloom = bloom->IsActive() ? bloom->strength : 0;
  if (const auto edges = Get<VignetteEffect>(); edges && edges->IsActive())
    view.vignette = edges->settings;
  if (const auto curves = Get<ColorCurvesEffect>(); curves && curves->IsActive())
    view.curves = curves->settings;
  return view;
}

}  // namespace engine
