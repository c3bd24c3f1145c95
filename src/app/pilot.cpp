#include "app/pilot.h"

#include <algorithm>
#include <array>

#include "bike/nitro.h"
#include "bike/steer_target_setter.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "duel/drag_race.h"
#include "engine/device/input.h"
#include "engine/ui/button.h"
#include "engine/ui/interface.h"
#include "engine/ui/text.h"
#include "race/game_service.h"
#include "race/race.h"
#include "rivals/fighting_target.h"
#include "road/rhd_flipper.h"
#include "road/road_hazards.h"
#include "traffic/car_enemy_spawner.h"

namespace app {

using engine::Vector2;

namespace {

constexpr float Step = 0.1f;        // length of a step in planning, s
constexpr Vector2 Thumb{720, 500};  // screen units; the HUD has no button at this position
constexpr int TouchTime = 5;        // frames for which a finger stays on a button
constexpr int SlowGlance = 24;      // frames between two looks at the road
constexpr int Patience = 35;        // frames between two buttons

/// True if a button leads to the next race.
bool LeadsOn(const std::string& button) {
  constexpr std::array Words{"PLAY",   "START",   "SKIP",   "CONTINUE", "NEXT",
                             "RESUME", "RESTART", "REVIVE", "LATER",    "Below/LOBBY"};
  return std::ranges::any_of(Words, [&](const char* word) { return button.ends_with(word); });
}

}  // namespace

Pilot::Pilot(engine::Container& services)
    : _race(services.Get<game::Race>()),
      _hazards(services.Get<game::RoadHazards>()),
      _game(services.Get<game::GameService>()),
      _mirror(services.Get<game::RHDFlipper>()),
      _world(services.Get<engine::World>()),
      _input(services.Get<engine::Input>()) {}

void Pilot::Act() {
  const auto player = _race.player;
  const auto duel = _race.duelHud;
  const bool isDuel = duel && !_game.StabilizationAllowed;
  const bool isRace = player && _game.ControllAllowed;
  if ((!isDuel && !isRace) || engine::Time::Scale() == 0 || _rest > 0) return UseWindows();
  if (IsWild() && Feels(15)) return PauseRace();
  if (isDuel)
    Duel(*duel->Get<game::DragRace>());
  else
    Ride(*player);
}

// --- finger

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

// --- whims

bool Pilot::Feels(float every) {
  return std::uniform_real_distribution<float>(0, every)(_chance) < engine::Time::FrameLength;
}

void Pilot::PauseRace() {
  LetGo();
  for (const auto& thing : _world.System<engine::Interface>().Touchables())
    if (thing.isInteractable && thing.path.ends_with("Pause")) Touch(thing.at);
}

// --- duel

/// Keeps the needle of the tachometer in the middle of the best zone.
void Pilot::Duel(game::DragRace& duel) {
  const auto& zone = duel.Zones.ExcellentZone;
  if (duel.playerEngine->Rpm() < (zone.StartPosition + zone.EndPosition) / 2)
    Hold(Thumb);
  else
    LetGo();
}

// --- race

void Pilot::Ride(engine::SceneObject& bike) {
  _visits = 0;
  const auto steer = bike.Get<game::CarSteer>();
  if (!_taps.empty()) {
    if (_taps.front())
      Hold(Thumb);
    else
      LetGo();
    _taps.pop_front();
    return;
  }
  if (IsWild() && Feels(12)) _blind = 90;
  const bool isSlow = manner == Manner::Slow;
  if (_sinceLook++ % (isSlow ? SlowGlance : 1) == 0) _seen = Look(bike);
  const bool isClumsy = manner == Manner::Clumsy;
  const Road road = _blind-- > 0 ? Road{} : isClumsy ? Remember(_seen) : _seen;
  const float at = bike.transform.Position().x;
  const auto [way, lasts] = FindWay(road, at, bike.Get<game::SteerTargetSetter>()->clamp);
  const bool isAheadFree = std::ranges::none_of(road, [&](const Obstacle& obstacle) {
    constexpr float LongEnough = 2;  // s; obstacles that the bike reaches later do not count
    return obstacle.from < LongEnough && std::abs(obstacle.x - at) < obstacle.halfWidth;
  });
  if (isClumsy) return Steer(*steer, way);
  if (manner == Manner::Fighter && Strike(bike, road)) return;
  constexpr float Soon = 2.6f;  // s without danger that the pilot needs to start nitro
  const auto nitro = bike.Get<game::Nitro>();
  if (!nitro->IsActive() && nitro->CanBegin() && isAheadFree && lasts >= Soon &&
      std::abs(way - at) < 1 && (!isSlow || Feels(6)))
    _taps = {false, false, true, true, false, false, true};
  // Closes the throttle when cars block the whole road ahead. At a lower speed the bike meets them
  // one after the other.
  constexpr float Little = 0.6f;  // m; too little to steer for
  if (lasts < Soon && std::abs(way - steer->TriggerPosition) < Little)
    LetGo();
  else
    Steer(*steer, way);
}

/// Returns the road as a clumsy player sees it. This view is `Late` frames old. It assumes that the
/// cars have kept their speed.
Pilot::Road Pilot::Remember(Road road) {
  constexpr float Sees = 1.5f;  // s; the player notices a car this long before the bike reaches it
  constexpr size_t Late = 24;   // frames between noticing a car and steering
  std::erase_if(road, [](const Obstacle& obstacle) { return obstacle.from > Sees; });
  _late.push_back(std::move(road));
  if (_late.size() <= Late) return {};
  Road known = std::move(_late.front());
  _late.pop_front();
  for (Obstacle& obstacle : known) {
    obstacle.from -= Late * engine::Time::FrameLength;
    obstacle.to -= Late * engine::Time::FrameLength;
  }
  return known;
}

/// Moves the finger until the bike's target is at `way`. A drag of the same length always moves the
/// target by the same distance.
void Pilot::Steer(const game::CarSteer& steer, float way) {
  constexpr float Fastest = 60;  // units a frame, as fast as a quick thumb
  const auto& balance = _world.Services()->Get<game::StaticDataService>().Balance();
  const float unitsPerMetre = engine::Input::ScreenWidth / balance.Gameplay.Sensitivity;
  if (!_isDown) return Hold(Thumb);
  const float missing = (way - steer.TriggerPosition) * unitsPerMetre * _mirror.Hand();
  if (std::abs(missing) < unitsPerMetre / 4) return;
  const float next = _finger.x + engine::Clamp(missing, -Fastest, Fastest);
  if (manner == Manner::Clumsy)
    Hold({engine::Clamp(next, 0, engine::Input::ScreenWidth), _finger.y});
  else if (next < 0 || next > engine::Input::ScreenWidth)
    LetGo();  // lifts the finger and starts again from the middle
  else
    Hold({next, _finger.y});
}

float Pilot::RivalAside(const engine::SceneObject& bike) const {
  if (bike.Get<game::CarSteer>()->IsKeepLine()) return 0;  // bikes keep their lane after the start
  constexpr float Reach = 4, Ahead = 2, Behind = 1.4f;     // how far away a rival can be struck, m
  // Difference in speed, m/s. A rival with a greater difference is soon out of reach.
  constexpr float TooFast = 50;
  for (const auto& rival : _race.rivals) {
    if (!rival || !rival->Get<game::FightingTarget>()->CanBeStruck()) continue;
    const engine::Vector3 way = rival->transform.Position() - bike.transform.Position();
    const float passes =
        rival->Get<game::CarControl>()->speed - bike.Get<game::CarControl>()->speed;
    if (std::abs(passes) > TooFast) continue;
    if (std::abs(way.x) < Reach && -Behind < way.z && way.z < Ahead) return way.x;
  }
  return 0;
}

/// Swipes at a rival if there is room. Then waits for the blow to land before steering again.
bool Pilot::Strike(const engine::SceneObject& bike, const Road& road) {
  constexpr int Shortest = 6, Longest = 14;  // frames that a swipe lasts
  // Frames from the start of a swipe until the blow lands, and until the next swipe.
  constexpr int Lands = 42, Again = 75;
  constexpr float Speed = 12;  // how fast the finger moves, units a frame
  // Free screen units that a swipe needs on both sides.
  constexpr float Margin = 250;
  if (_blow > 0 && ++_blow < Again) {
    if (_blow <= _blowEnd) Hold({_finger.x + _blowWay, _finger.y});
    return _blow < Lands;
  }
  _blow = 0;
  const float aside = RivalAside(bike);
  const float at = bike.transform.Position().x;
  const bool isBlocked = std::ranges::any_of(road, [&](const Obstacle& obstacle) {
    // An obstacle that the bike reaches within this time blocks a blow, s.
    constexpr float Soon = 1;
    const float nearest =
        std::min(std::abs(obstacle.x - at), std::abs(obstacle.x - at - engine::Sign(aside)));
    return obstacle.from < Soon && nearest < obstacle.halfWidth;
  });
  if (aside == 0 || isBlocked) return false;
  if (!_isDown) return Hold(Thumb), true;
  if (_finger.x < Margin || _finger.x > engine::Input::ScreenWidth - Margin) return LetGo(), true;
  _blow = 1;
  _blowEnd = Shortest + static_cast<int>(_chance() % (Longest - Shortest + 1));
  _blowWay = Speed * engine::Sign(aside) * _mirror.Hand();
  ++_swipes;
  return true;
}

/// Returns all obstacles ahead that the bike must avoid. Ignores rivals, because their pushes throw
/// nobody off the bike.
Pilot::Road Pilot::Look(engine::SceneObject& bike) const {
  constexpr float Air = 0.7f;            // m: half the bike's width and some distance
  constexpr float OwnHalfLength = 1.5f;  // m
  constexpr float Slowest = 5;           // m/s
  constexpr float FarEnough = 600;       // m
  Road road;
  const float at = bike.transform.Position().z;
  const float speed = std::max(bike.Get<game::CarControl>()->speed, Slowest);
  const auto see = [&](float x, float halfWidth, float rear, float front, float itsSpeed) {
    const float closing = speed - itsSpeed;
    const float from = rear - at - OwnHalfLength, to = front - at + OwnHalfLength;
    if (to < 0 || (from > 0 && closing <= 0)) return;
    const float pace = std::max(closing, 1.f);
    road.push_back({x, halfWidth + Air, from / pace, to / pace});
  };
  if (!_race.traffic) return road;
  const auto traffic = _race.traffic->Get<game::CarEnemySpawner>();
  for (const auto& [place, itsSpeed] : _hazards.Between(at, at + FarEnough))
    see(place.Center().x, place.Size().x / 2, place.min.z, place.max.z, itsSpeed);
  for (const auto& car : traffic->ActiveUnits()) {
    if (!car) continue;
    const bool isForward = car->MoveDirection() == game::Direction::Forward;
    if (car->IsRampCar() && isForward) continue;  // bikes can ride over it
    const float rear = car->CarBoundMinZ();
    see(car->CarPosition().x, car->HalfWidth(), rear, rear + car->Length(),
        car->IsOnRails() ? (isForward ? 1.f : -1.f) * car->Speed() : 0);
  }
  return road;
}

Pilot::Way Pilot::FindWay(const Road& road, float from, Vector2 borders) {
  constexpr int Steps = 30;
  constexpr float Width = 0.25f;    // m between two neighbouring places across the road
  constexpr int Reach = 4;          // places to the side that the bike can move in one step
  constexpr int Reaction = 3;       // steps until the bike follows the thumb
  constexpr float Effort = 0.005f;  // cost of moving one place to the side, in steps
  const int places = static_cast<int>((borders.y - borders.x) / Width) + 1;
  const auto xOf = [&](int place) { return borders.x + Width * static_cast<float>(place); };

  // For each step and each place across the road: 1 if it is free, else 0.
  const auto count = static_cast<size_t>(places);
  std::vector<float> isFree(Steps * count, 1);
  for (const Obstacle& obstacle : road) {
    const auto isBeside = [&](int place) {
      return std::abs(obstacle.x - xOf(place)) < obstacle.halfWidth;
    };
    int first = 0, end = places;
    while (first < places && !isBeside(first)) ++first;
    while (end > first && !isBeside(end - 1)) --end;
    for (size_t step = 0; step < Steps; ++step) {
      const float time = Step * static_cast<float>(step);
      if (obstacle.from > time + Step || time > obstacle.to) continue;
      const auto row = isFree.begin() + static_cast<std::ptrdiff_t>(step * count);
      std::fill(row + first, row + end, 0.f);
    }
  }

  // Counts for each place how many steps stay free from there on. Starts with the last step. Works
  // on whole rows, because this is fast. Places beyond the borders are never chosen.
  constexpr float Never = -2;
  std::vector<float> later(count + 2 * Reach, Never), best(count);
  std::vector<std::vector<float>> worths(Reaction + 1);  // rows of `later` for the first steps
  std::fill_n(later.begin() + Reach, count, 0.f);
  for (size_t step = Steps; step-- > 0;) {
    if (step < Reaction) worths[step + 1] = later;
    std::fill(best.begin(), best.end(), Never);
    for (int aside = -Reach; aside <= Reach; ++aside) {
      const float effort = Effort * static_cast<float>(std::abs(aside));
      const float* to = later.data() + Reach + aside;
      for (size_t i = 0; i < count; ++i) best[i] = std::max(best[i], to[i] - effort);
    }
    const float* free = isFree.data() + step * count;
    for (size_t i = 0; i < count; ++i) later[Reach + i] = free[i] * (best[i] + 1);
  }

  int place = std::clamp(engine::RoundToInt((from - borders.x) / Width), 0, places - 1);
  const float lasts = later[static_cast<size_t>(Reach + place)] * Step;
  // Follows the best places for the first steps. Rides straight on unless another place is better.
  for (size_t step = 0; step < Reaction; ++step) {
    const float* to = worths[step + 1].data() + Reach + place;
    int way = 0;
    for (int aside = -Reach; aside <= Reach; ++aside)
      if (to[aside] - Effort * static_cast<float>(std::abs(aside)) >
          to[way] - Effort * static_cast<float>(std::abs(way)))
        way = aside;
    place += way;
  }
  return {xOf(place), lasts};
}

// --- windows

void Pilot::Touch(Vector2 place) {
  Hold(place);
  const int patience = IsWild() ? static_cast<int>(_chance() % Patience) : Patience;
  _rest = TouchTime + patience;
  _release = patience;
}

void Pilot::UseWindows() {
  if (_rest-- > 0) {
    if (_rest == _release) LetGo();
    return;
  }
  _rest = 0;
  LetGo();
  auto things = _world.System<engine::Interface>().Touchables();
  std::erase_if(things, [this](const auto& thing) {
    const bool isButton = static_cast<bool>(thing.element->template Get<engine::Button>());
    const bool isHud =
        thing.path.starts_with("GameHud") || thing.path.find("RunHud") != std::string::npos;
    // Never presses the share button, because it saves an image on the user's computer.
    const bool isSharing = thing.path.ends_with("/Share");
    return !thing.isInteractable || isHud || isSharing || !(isButton || IsWild());
  });
  if (things.empty()) return;
  // Chooses a button that leads to the next race. If there is none, chooses any button.
  size_t choice = _chance() % things.size();
  for (size_t i = 0; i < things.size() && !TriesAllButtons(); ++i)
    if (LeadsOn(things[i].path)) choice = i;
  if (manner == Manner::Buyer) {
    std::vector<std::string> paths;
    for (const auto& thing : things) paths.push_back(thing.path);
    choice = GoShopping(paths).value_or(choice);
  }
  _words.clear();
  for (const auto& text : things[choice].element->object.GetAllInChildren<engine::Text>())
    if (text->object.IsActive()) _words.push_back(text->text);
  Touch(things[choice].at);
}

/// Chooses something to buy every second time, if possible. Otherwise chooses any button that does
/// not leave the shops.
std::optional<size_t> Pilot::GoShopping(const std::vector<std::string>& buttons) {
  constexpr int Enough = 40;
  constexpr std::array Sold{"Upgrades/", "/BUY", "/Buy", "UpgradePanel"};
  const auto isResult = [](const std::string& button) {
    return button.starts_with("Window/EndGame") || button.starts_with("Window/Advertisement");
  };
  if (std::ranges::any_of(buttons, isResult) || _visits++ >= Enough) return {};
  std::vector<size_t> places, goods;
  for (size_t i = 0; i < buttons.size(); ++i) {
    if (LeadsOn(buttons[i]) || buttons[i].find("/Quiet/") != std::string::npos) continue;
    places.push_back(i);
    if (std::ranges::any_of(
            Sold, [&](const char* name) { return buttons[i].find(name) != std::string::npos; }))
      goods.push_back(i);
  }
  const auto& choice = goods.empty() || _visits % 2 == 0 ? places : goods;
  if (choice.empty()) return {};
  return choice[_chance() % choice.size()];
}

}  // namespace app
