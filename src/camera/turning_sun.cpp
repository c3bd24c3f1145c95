#include "camera/turning_sun.h"

#include "engine/render/graphics.h"

namespace game {

void TurningSun::OnStart() {
  engine::Container& services = *world.Services();
  if (services.Has<engine::Graphics>()) _graphics = &services.Get<engine::Graphics>();
}

void TurningSun::OnLateUpdate() {
  if (!_graphics) return;
  const StateType state = follower->State();
  // Degrees from the middle: in the lobby it stands over the front wheel, in the duel between two,
  // and at the gate where the winner does not hide it.
  constexpr float BeforeTheBike = 10.5f, BetweenRiders = 0, BesideTheWinner = 12;
  const bool isInLobby = state == StateType::Garage;
  const bool isSeenFromAside = isInLobby || state == StateType::DragRace ||
                               state == StateType::Death || state == StateType::Victory;
  const bool mustChange = isSeenFromAside || size != 1;
  if (!mustChange && !_isChanged) return;
  if (!_isChanged) {
    _side = _graphics->air.SunSide;
    _radius = _graphics->air.SunRadius;
  }
  const bool isTurned = isSeenFromAside || follower->IsTransition();
  _isChanged = isTurned || mustChange;
  const engine::Vector3 ahead = transform.Forward();
  const float turn = isTurned ? std::atan2(ahead.x, ahead.z) * engine::RadiansToDegrees : 0;
  _graphics->air.SunSide = (isInLobby                      ? BeforeTheBike
                            : state == StateType::DragRace ? BetweenRiders
                            : state == StateType::Victory  ? BesideTheWinner
                                                           : _side) +
                           turn;
  constexpr float Portrait = 1.6f, FullyAside = 60;  // times as large; degrees from the road
  constexpr float Smallest = 0.003f;                 // without a disc there would be no light
  _graphics->air.SunRadius =
      std::max(size, Smallest) * _radius *
      engine::Lerp(1, Portrait, engine::Clamp01(std::abs(turn) / FullyAside));
}

}  // namespace game
