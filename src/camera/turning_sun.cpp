#include "camera/turning_sun.h"

#include "engine/render/graphics.h"

namespace game {

void TurningSun::OnStart() {
  engine::Container& services = *world.Services();
  if (!services.Has<engine::Graphics>()) return;
  _graphics = &services.Get<engine::Graphics>();
  follower->camera->BeforeCulling.Add(this, &TurningSun::Turn);
}

void TurningSun::Turn() {
  const StateType state = follower->State();
  const bool hasWon = state == StateType::Victory, isThrownOff = state == StateType::Death;
  const bool isSeenFromAside =
      state == StateType::Garage || state == StateType::DragRace || isThrownOff || hasWon;
  const bool mustChange = isSeenFromAside || size != 1;
  if (!mustChange && !_isChanged) return;
  engine::Atmosphere& air = _graphics->air;
  const Sun found{air.SunSide, air.SunHeight,   air.SunRadius,
                  air.SunDisc, air.SunStrength, air.RiderLightStrength};
  // If other code has changed the sky since the last frame, the new values replace the level's own.
  if (!_isChanged || found != _shown) _own = found;
  const bool isTurned = isSeenFromAside || follower->IsTransition();
  _isChanged = isTurned || mustChange;
  const engine::Vector3 ahead = follower->camera->GetView().eye.rotation * engine::Forward;
  const float turn = isTurned ? Heading(ahead) : 0;
  const ICameraViewCalculator* view = isSeenFromAside ? follower->CurrentView() : nullptr;
  const float wantedSide = view ? view->SunSide.value_or(_own.side) : _own.side;
  // While the camera moves to another view, the sun moves, too. Otherwise it would jump.
  constexpr float Speed = 30;  // speed at which the sun moves, degrees/s
  _besideMiddle = follower->IsTransition() ? engine::MoveTowards(_besideMiddle, wantedSide,
                                                                 Speed * engine::Time::Delta())
                                           : wantedSide;
  _shown = _own;
  _shown.side = _besideMiddle + turn;
  // The sun is up to `LargestSize` times its usual size. It reaches this size when the camera looks
  // `FullSizeAngle` degrees away from the direction of the road.
  constexpr float LargestSize = 1.6f, FullSizeAngle = 60;
  // Replaces `LargestSize` after a win. It is smaller, because the camera is then zoomed in, and a
  // large sun would hide the rider in its glare.
  constexpr float LargestSizeAfterWin = 1;
  if (view) _radiusOfView = view->SunRadius;
  const float largest =
      _radiusOfView.value_or(_own.radius * (hasWon ? LargestSizeAfterWin : LargestSize));
  _shown.radius =
      engine::Lerp(_own.radius, largest, engine::Clamp01(std::abs(turn) / FullSizeAngle));
  if (hasWon) {
    constexpr float LightAfterWin = 0.6f;  // factor for the sunlight and the light on the rider
    _shown.strength *= LightAfterWin;
    _shown.riderLight *= LightAfterWin;
  }
  if (isThrownOff) LightFall();
  // Least size, as a share of the sun's usual size. At size 0 the sun would give no light.
  constexpr float SmallestSize = 0.003f;
  _shown.radius *= std::max(size, SmallestSize);

  air.SunSide = _shown.side;
  air.SunHeight = _shown.height;
  air.SunRadius = _shown.radius;
  air.SunDisc = _shown.disc;
  air.SunStrength = _shown.strength;
  air.RiderLightStrength = _shown.riderLight;
}

/// Shows the sun low beside the car that was hit. It is brighter there, because it is the light
/// behind the impact.
void TurningSun::LightFall() {
  constexpr float Lowest = 6, Highest = 6.4f;  // degrees above the horizon
  constexpr float Radius = 1.7f;               // degrees; the same in every level
  constexpr engine::Vector3 BrighterSun{1.2f, 1.25f, 1.25f}, LeastMoon{2.5f, 1.7f, 1.4f};
  const bool isMoon = _own.disc.x < engine::Atmosphere::BrightestMoon;
  _shown.height = engine::Clamp(_own.height, Lowest, Highest);
  _shown.radius = Radius;
  _shown.disc = isMoon ? glm::max(_own.disc, LeastMoon) : _own.disc * BrighterSun;
  // The sunlight is weaker. Otherwise its reflection would make the road white, because the camera
  // is so low.
  constexpr float Sunlight = 0.45f, LightOnRider = 1.2f;  // factors
  _shown.strength *= Sunlight;
  _shown.riderLight *= LightOnRider;
}

}  // namespace game
