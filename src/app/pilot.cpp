#include "app/pilot.h"

#include <algorithm>
#include <array>

#include "bike/moto_death.h"
#include "bike/nitro.h"
#include "bike/steer_target_setter.h"
#include "core/factory/game_factory.h"
#include "core/static_data/balance_static_data.h"
#include "core/static_data/i_static_data_service.h"
#include "engine/device/input.h"
#include "engine/ui/interface.h"
#include "flow/game_service.h"
#include "modes/drag_race.h"
#include "traffic/car_enemy_spawner.h"

namespace app {

using engine::Vector2;

namespace {

constexpr Vector2 Thumb{720, 500};  // units of the screen; no button of a race lies there

}  // namespace

Pilot::Pilot(engine::Container& services)
    : _factory(services.Get<core::IGameFactory>()),
      _game(services.Get<flow::IGameService>()),
      _world(services.Get<engine::World>()),
      _input(services.Get<engine::Input>()) {}

void Pilot::Act() {
  const auto player = _factory.Player;
  const auto duel = _factory.DragRaceHud;
  const bool isDuel = duel && !_game.StabilizationAllowed;
  const bool isRace = player && _game.ControllAllowed;
  if ((!isDuel && !isRace) || engine::Time::Scale() == 0) return UseWindows();
  // Something else took the touch, a curtain for one: only a new one counts.
  if (_isDown && _world.System<engine::Interface>().HoldsFinger()) return LetGo();
  if (isDuel)
    Duel(*duel->Get<modes::DragRace>());
  else
    Ride(*player);
}

// --- the finger

void Pilot::Hold(Vector2 place) {
  if (!_isDown)
    _input.Press(place);
  else if (place != _finger)
    _input.Drag(place);
  _isDown = true;
  _finger = place;
}

void Pilot::LetGo() {
  if (_isDown) _input.Release();
  _isDown = false;
}

// --- the duel

/// Keeps the needle in the middle of the best zone.
void Pilot::Duel(modes::DragRace& duel) {
  const auto& zone = duel.Zones.ExcellentZone;
  if (duel.playerEngine->Rpm() < (zone.StartPosition + zone.EndPosition) / 2)
    Hold(Thumb);
  else
    LetGo();
}

// --- the race

void Pilot::Ride(engine::SceneObject& bike) {
  const auto steer = bike.Get<bike::CarSteer>();
  if (!_taps.empty()) {
    if (_taps.front())
      Hold(Thumb);
    else
      LetGo();
    _taps.pop_front();
    return;
  }
  const auto road = Look(bike);
  ChooseWay(road, bike.transform.Position().x, bike.Get<bike::SteerTargetSetter>()->clamp);
  constexpr float LongEnough = 2.5f;  // s
  if (bike.Get<bike::Nitro>()->CanBegin() && FreeTime(road, _way) > LongEnough)
    _taps = {false, false, true, true, false, false, true};
  Steer(*steer);
}

/// From where the thumb went down, each metre of road is so many units of the screen.
void Pilot::Steer(bike::CarSteer& steer) {
  constexpr float Fastest = 60;  // units a frame: a quick thumb
  const auto& balance = _world.Services()->Get<core::IStaticDataService>().Balance();
  const float unitsPerMetre = engine::Input::ScreenWidth / balance.Gameplay.Sensitivity;
  if (!_isDown) return Hold(Thumb);
  const float missing = (_way - steer.TriggerPosition) * unitsPerMetre;
  if (std::abs(missing) < unitsPerMetre / 4) return;
  const float next = _finger.x + engine::Clamp(missing, -Fastest, Fastest);
  if (next < 0 || next > engine::Input::ScreenWidth)
    LetGo();  // and anew from the middle
  else
    Hold({next, _finger.y});
}

std::vector<Pilot::Obstacle> Pilot::Look(engine::SceneObject& bike) const {
  constexpr float Air = 0.75f;           // m: half of him, and some room
  constexpr float OwnHalfLength = 1.2f;  // m
  std::vector<Obstacle> road;
  const float at = bike.transform.Position().z;
  const float speed = std::max(bike.Get<bike::CarControl>()->speed, 5.f);
  const auto see = [&](float x, float halfWidth, float from, float to, float itsSpeed) {
    if (to < at - OwnHalfLength) return;
    const float gap = from - at - OwnHalfLength;
    const float closing = speed - itsSpeed;
    if (gap > 0 && closing <= 0) return;
    road.push_back({x, halfWidth + Air, gap <= 0 ? 0 : gap / closing});
  };
  if (_factory.EnemySpawner)
    for (const auto& car : _factory.EnemySpawner->Get<traffic::CarEnemySpawner>()->ActiveUnits()) {
      if (!car || car->IsRampCar()) continue;
      const bool isWide = car->category == traffic::CarCategoryId::BigCar;
      const float from = car->CarBoundMinZ();
      const float way = car->MoveDirection() == traffic::Direction::Forward ? 1.f : -1.f;
      see(car->CarPosition().x, isWide ? 1.25f : 0.95f, from, from + car->Length(),
          car->IsOnRails() ? way * car->Speed() : 0);
    }
  for (const auto& rival : _factory.Rivals)
    if (rival) {
      const auto place = rival->transform.Position();
      see(place.x, 0.4f, place.z - OwnHalfLength, place.z + OwnHalfLength,
          rival->Get<bike::CarControl>()->speed);
    }
  return road;
}

float Pilot::FreeTime(const std::vector<Obstacle>& road, float x) {
  float free = 10;
  for (const Obstacle& obstacle : road)
    if (std::abs(obstacle.x - x) < obstacle.halfWidth) free = std::min(free, obstacle.reachedIn);
  return free;
}

/// Nothing will be beside him on the way across.
bool Pilot::CanCross(const std::vector<Obstacle>& road, float from, float to) {
  constexpr float SideSpeed = 9;  // m/s
  constexpr float Delay = 0.12f;  // s until the bike follows the thumb
  const float takes = Delay + std::abs(to - from) / SideSpeed;
  return std::ranges::none_of(road, [&](const Obstacle& obstacle) {
    return obstacle.reachedIn < takes && obstacle.x + obstacle.halfWidth > std::min(from, to) &&
           obstacle.x - obstacle.halfWidth < std::max(from, to) &&
           std::abs(obstacle.x - from) >= obstacle.halfWidth;
  });
}

void Pilot::ChooseWay(const std::vector<Obstacle>& road, float from, Vector2 borders) {
  constexpr float Step = 0.4f;        // m between the ways he thinks of
  constexpr float FarEnough = 3;      // s: farther ahead he does not care
  constexpr float Laziness = 0.08f;   // s for each metre to the side
  constexpr float Steadiness = 0.3f;  // s by which another way must be better
  const auto worth = [&](float x) {
    const float free = std::min(FreeTime(road, x), FarEnough);
    return (CanCross(road, from, x) ? free : free - FarEnough) - Laziness * std::abs(x - from);
  };
  float best = worth(_way = engine::Clamp(_way, borders.x, borders.y)) + Steadiness;
  for (float x = borders.x; x <= borders.y; x += Step)
    if (const float value = worth(x); value > best) {
      best = value;
      _way = x;
    }
}

// --- windows

void Pilot::UseWindows() {
  constexpr int Touch = 5, Pause = 40;  // frames
  if (_rest-- > 0) {
    if (_rest == Pause - Touch) LetGo();
    return;
  }
  _rest = 0;
  LetGo();
  auto things = _world.System<engine::Interface>().Touchables();
  std::erase_if(things, [](const auto& thing) {
    return !thing.isInteractable || thing.path.starts_with("GameHud");
  });
  if (things.empty()) return;
  // What leads on; anything else by chance.
  constexpr std::array LeadOn{"CONTINUE", "RESUME", "RESTART", "REVIVE"};
  size_t choice = _chance() % things.size();
  for (size_t i = 0; i < things.size(); ++i)
    for (const char* word : LeadOn)
      if (things[i].path.ends_with(word)) choice = i;
  Hold(things[choice].at);
  _rest = Pause;
}

}  // namespace app
