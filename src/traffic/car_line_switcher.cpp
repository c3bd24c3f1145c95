#include "traffic/car_line_switcher.h"

#include <algorithm>

#include "road/lanes.h"
#include "road/layers.h"
#include "traffic/car_enemy.h"

namespace game {

using engine::Vector3;

namespace {

// Cars do not change lanes if the player will pass within this time, s.
constexpr float TimeToCross = 2.8f;

/// Returns x of the other lane in the same direction. Each direction has two lanes.
float OtherLine(float x) {
  const float middle = x > -LaneWidth ? 0 : -2 * LaneWidth;
  return 2 * middle - x;
}

}  // namespace

void CarLineSwitcher::StartSwitch(std::vector<SwitchLineRule> rules) {
  StopSwitch();
  _switches = 0;
  if (!rules.empty()) _switching = SwitchLines(std::move(rules));
}

void CarLineSwitcher::StopSwitch() {
  _switching.Stop();
  _nextRule = 0;
}

float CarLineSwitcher::TimeToNextRule() const {
  return static_cast<float>(std::max(0., _nextRule - engine::Time::Now()));
}

engine::Routine CarLineSwitcher::SwitchLines(std::vector<SwitchLineRule> rules) {
  for (const SwitchLineRule& rule : rules) {
    _nextRule = engine::Time::Now() + rule.Delay;
    // Changes lanes early if the car would otherwise do so shortly before the player passes. The
    // car then blinks only for this short time.
    constexpr float ShortLightTime = 0.7f;  // s
    constexpr float LastChance = TimeToCross + ShortLightTime + 0.1f;
    const auto isLastChance = [&] {
      const float time = car->driver.TimeToPlayer();
      return car->MoveDirection() == Direction::Forward && time > TimeToCross &&
             time < LastChance && TimeToNextRule() + rule.LightTime < time;
    };
    co_await engine::Until([&] { return engine::Time::Now() >= _nextRule || isLastChance(); });
    if (!car->IsCruising()) co_return;
    const float from = car->route.Line(), to = OtherLine(from);
    const bool isToItsRight = (to > from) == (car->MoveDirection() == Direction::Forward);
    car->Lights().Blink(isToItsRight ? CarSide::Right : CarSide::Left);
    co_await engine::Seconds(isLastChance() ? ShortLightTime : rule.LightTime);
    co_await engine::Until([this, to] { return !car->IsCruising() || !IsLineBusy(to); });
    if (!car->IsCruising()) co_return;
    car->route.ChangeLine(to);
    ++_switches;
  }
}

/// True if the lane at `x` is closed, or if cars or bikes are near. Looks farther for bikes,
/// because they are fast and could arrive during the lane change.
bool CarLineSwitcher::IsLineBusy(float x) const {
  constexpr float Room = 15;    // m before and behind the car that must be free of other cars
  constexpr float Height = 12;  // height of the space that is searched, m
  if (car->driver.IsLaneClosed(x) || car->driver.TimeToPlayer() < TimeToCross) return true;
  const float bikeBehind = car->MoveDirection() == Direction::Forward ? 130 : 220;
  constexpr engine::LayerMask Cars = engine::LayerBit(Layer::Traffic),
                              Bikes = engine::LayerBit(Layer::Vehicle);
  const Vector3 place = transform.Position();
  const auto cars = _physics->OverlapBox(
      {x, place.y, place.z}, {1, Height, car->Length() + 2 * Room}, engine::NoRotation, Cars);
  if (std::ranges::any_of(cars, [&](const auto& other) { return &other->object != &object; }))
    return true;
  const Vector3 middle{(x + place.x) / 2, place.y, place.z - (bikeBehind - Room) / 2};
  const Vector3 bothLanes{2 * LaneWidth, Height, bikeBehind + Room};
  return !_physics->OverlapBox(middle, bothLanes, engine::NoRotation, Bikes).empty();
}

}  // namespace game
