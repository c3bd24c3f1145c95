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
  const bool isSeenFromAside = state == StateType::Garage || state == StateType::DragRace ||
                               state == StateType::Death || state == StateType::Victory;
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
  const float turn = isTurned ? std::atan2(ahead.x, ahead.z) * engine::RadiansToDegrees : 0;
  const bool hasWon = state == StateType::Victory, isThrownOff = state == StateType::Death;
  const ICameraViewCalculator* view = isSeenFromAside ? follower->CurrentView() : nullptr;
  const float wantedSide = view ? view->SunSide.value_or(_own.side) : _own.side;
  // While the camera moves to another view, the sun moves, too. Otherwise it would jump.
  constexpr float Speed = 30;  // speed at which the sun moves, degrees/s
  _besideMiddle = follower->IsTransition() ? engine::MoveTowards(_besideMiddle, wantedSide,
                                                                 Speed * engine::Time::Delta())
                                           : wantedSide;
  _shown.side = _besideMiddle + turn;
  // During a fall, the sun is low beside the car that was hit. It is brighter there, because it is
  // the light behind the impact.
  constexpr float LowestInFall = 4.4f, HighestInFall = 5;    // degrees above the horizon
  constexpr engine::Vector3 DiscInFall{1.2f, 1.25f, 1.25f};  // factors for the colours of a sun
  constexpr engine::Vector3 LeastMoonInFall{2.5f, 1.7f, 1.4f};
  _shown.height =
      isThrownOff ? engine::Clamp(_own.height, LowestInFall, HighestInFall) : _own.height;
  const bool isMoon = _own.disc.x < engine::Atmosphere::BrightestMoon;
  _shown.disc = !isThrownOff ? _own.disc
                : isMoon     ? glm::max(_own.disc, LeastMoonInFall)
                             : _own.disc * DiscInFall;
  // The sun is up to `LargestSize` times its usual size. It reaches this size when the camera looks
  // `FullSizeAngle` degrees away from the direction of the road.
  constexpr float LargestSize = 1.6f, FullSizeAngle = 60;
  // Replaces `LargestSize` after a win. It is smaller, because the camera is then zoomed in, and a
  // large sun would hide the rider in its glare.
  constexpr float LargestSizeAfterWin = 1.0f;
  constexpr float RadiusInFall = 1.7f;  // degrees; the same in every level
  // Least size, as a share of the sun's usual size. At size 0 the sun would give no light.
  constexpr float SmallestSize = 0.003f;
  if (view) _radiusOfView = view->SunRadius;
  const float largest =
      _radiusOfView.value_or(_own.radius * (hasWon ? LargestSizeAfterWin : LargestSize));
  _shown.radius = std::max(size, SmallestSize) *
                  (isThrownOff ? RadiusInFall
                               : engine::Lerp(_own.radius, largest,
                                              engine::Clamp01(std::abs(turn) / FullSizeAngle)));

  // During a fall the sunlight is weaker. Otherwise its reflection would make the road white,
  // because the camera is so low.
  struct Light {
    float path = 1;        // factor for the sunlight and its reflection on the road
    float fromBefore = 1;  // factor for the light on the front of the rider
  };
  const Light light = hasWon ? Light{0.6f, 0.6f} : isThrownOff ? Light{0.45f, 1.2f} : Light{};
  _shown.strength = _own.strength * light.path;
  _shown.riderLight = _own.riderLight * light.fromBefore;

  air.SunSide = _shown.side;
  air.SunHeight = _shown.height;
  air.SunRadius = _shown.radius;
  air.SunDisc = _shown.disc;
  air.SunStrength = _shown.strength;
  air.RiderLightStrength = _shown.riderLight;
}

}  // namespace game
