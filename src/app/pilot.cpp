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

// The pilot acts once in this time, whatever the game's frame rate is, s. Here, "frame" means this
// time.
constexpr float Frame = 1 / 60.f;
constexpr float Step = 0.1f;  // the pilot plans its path in steps of this length, s
// Where the finger rests, in screen units. The HUD has no button there.
constexpr Vector2 FingerRest{720, 500};
constexpr int TouchTime = 5;          // frames for which a finger stays on a button
constexpr int SlowLookInterval = 24;  // a slow pilot looks at the road once in this many frames
constexpr int PlanInterval = 6;       // a human pilot plans its path once in this many frames
// Frames after which clumsy and human pilots react to what they see.
constexpr size_t ClumsyReaction = 24, HumanReaction = 15;
constexpr int PressInterval = 35;  // longest time from one press of a button to the next, frames
// A double tap, which starts nitro: for each frame, true if the finger touches the screen.
constexpr std::array DoubleTap{false, false, true, true, false, false, true};

/// True if this button leads to the next race.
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
  _sinceAct += engine::Time::RealDelta();
  if (_sinceAct < 0.99f * Frame) return;
  _sinceAct -= Frame;
  const auto player = _race.player;
  const auto duel = _race.duelHud;
  const bool isDuel = duel && !_game.StabilizationAllowed;
  const bool isRace = player && _game.ControllAllowed;
  if ((!isDuel && !isRace) || engine::Time::Scale() == 0 || _framesToPress > 0) return UseWindows();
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

// --- random actions

bool Pilot::Feels(float every) {
  return std::uniform_real_distribution<float>(0, every)(_chance) < Frame;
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
    Hold(FingerRest);
  else
    LetGo();
}

// --- race

void Pilot::Ride(engine::SceneObject& bike) {
  _visits = 0;
  const auto steer = bike.Get<game::CarSteer>();
  if (_tapsLeft > 0) {
    if (DoubleTap[DoubleTap.size() - _tapsLeft--])
      Hold(FingerRest);
    else
      LetGo();
    return;
  }
  if (IsWild() && Feels(12)) _blindFrames = 90;
  const bool isSlow = manner == Manner::Slow;
  if (manner == Manner::Human && _race.traffic) Notice(bike);
  if (_sinceLook++ % (isSlow ? SlowLookInterval : 1) == 0) _seen = Look(bike);
  const bool isClumsy = manner == Manner::Clumsy, isHuman = manner == Manner::Human;
  const Road road = _blindFrames-- > 0 ? Road{}
                    : isClumsy         ? Remember(_seen, ClumsyReaction)
                    : isHuman          ? Remember(_seen, HumanReaction)
                                       : _seen;
  if (isHuman && _sincePlan++ % PlanInterval != 0) {
    if (_isDown) Steer(*steer, _way + _miss);
    return;
  }
  const float at = bike.transform.Position().x;
  auto [way, lasts] = FindWay(road, at, bike.Get<game::SteerTargetSetter>()->clamp);
  if (isHuman) way = Miss(way);
  const bool isAheadFree = std::ranges::none_of(road, [&](const Obstacle& obstacle) {
    constexpr float SecondsAhead = 2;  // ignores obstacles that the bike reaches later than this, s
    return obstacle.from < SecondsAhead && std::abs(obstacle.x - at) < obstacle.halfWidth;
  });
  if (isClumsy) return Steer(*steer, way);
  if (manner == Manner::Fighter && Strike(bike, road)) return;
  constexpr float SafeTime = 2.6f;  // the path is safe if it stays free for this time, s
  const auto nitro = bike.Get<game::Nitro>();
  if (!nitro->IsActive() && nitro->CanBegin() && isAheadFree && lasts >= SafeTime &&
      std::abs(way - at) < 1 && (!isSlow || Feels(6)))
    _tapsLeft = DoubleTap.size();
  // Lifts the finger to slow down when cars block the road ahead and steering would not help.
  constexpr float SmallestMove = 0.6f;  // steering does not help if the best place is this close, m
  if (lasts < SafeTime && std::abs(way - steer->TriggerPosition) < SmallestMove)
    LetGo();
  else
    Steer(*steer, way);
}

/// Adds the obstacles to the list of the last frames. Returns those of `frames` frames ago, and
/// corrects their times for the time that has passed.
Pilot::Road Pilot::Remember(Road road, size_t frames) {
  // A clumsy player only sees obstacles that the bike reaches within this time, s.
  constexpr float SecondsAhead = 1.5f;
  if (manner == Manner::Clumsy)
    std::erase_if(road, [](const Obstacle& obstacle) { return obstacle.from > SecondsAhead; });
  _lastRoads.push_back(std::move(road));
  if (_lastRoads.size() <= frames) return {};
  Road known = std::move(_lastRoads.front());
  _lastRoads.pop_front();
  const float passed = static_cast<float>(frames) * Frame;
  for (Obstacle& obstacle : known) {
    obstacle.from -= passed;
    obstacle.to -= passed;
  }
  return known;
}

/// A person sees a car when its uncovered part is wide enough in the picture, and remembers it for
/// a while when another car hides it.
void Pilot::Notice(const engine::SceneObject& bike) {
  constexpr float LeastShare = 0.011f;   // least share of the picture's width that a seen car fills
  constexpr float PictureWidth = 0.73f;  // width of the picture at a distance of 1 m, m
  constexpr float CameraDistance = 9;    // distance from the camera to the bike, m
  const engine::Vector3 eye = bike.transform.Position() - engine::Forward * CameraDistance;
  struct Shape {
    float distance, left, right;  // left and right edge are shares of the picture's width
    const game::CarEnemy* car;
  };
  std::vector<Shape> shapes;
  for (const auto& car : _race.traffic->Get<game::CarEnemySpawner>()->ActiveUnits()) {
    const float distance = car->CarBoundMinZ() - eye.z, width = distance * PictureWidth;
    const float aside = car->CarPosition().x - eye.x, half = car->HalfWidth();
    if (distance > 0)
      shapes.push_back({distance, (aside - half) / width, (aside + half) / width, &*car});
  }
  std::ranges::sort(shapes, {}, &Shape::distance);
  for (auto shape = shapes.begin(); shape != shapes.end(); ++shape) {
    float left = shape->left, right = shape->right;
    for (auto nearer = shapes.begin(); nearer != shape; ++nearer) {
      if (nearer->right <= left || nearer->left >= right) continue;
      // The nearer car hides a part of this car. Keeps the larger of the two parts that are still
      // visible.
      if (nearer->left - left > right - nearer->right)
        right = nearer->left;
      else
        left = nearer->right;
    }
    if (right - left > LeastShare)
      _noticed[shape->car] = {shape->car->Generation(), engine::Time::Now()};
  }
}

bool Pilot::Knows(const game::CarEnemy& car) const {
  constexpr double Memory = 1;  // s
  const auto noticed = _noticed.find(&car);
  return noticed != _noticed.end() && noticed->second.generation == car.Generation() &&
         engine::Time::Now() - noticed->second.time < Memory;
}

float Pilot::Miss(float way) {
  constexpr float Spread = 0.15f, LeastMove = 0.2f;  // m
  if (std::abs(way - _way) > LeastMove) _miss = std::normal_distribution<float>(0, Spread)(_chance);
  _way = way;
  return _way + _miss;
}

/// Drags the finger to the side until the bike steers to x = `way`.
void Pilot::Steer(const game::CarSteer& steer, float way) {
  constexpr float HighestFingerSpeed = 60;  // speed of a quick thumb, units per frame
  const auto& balance = _world.Services()->Get<game::StaticDataService>().Balance();
  const float unitsPerMetre = engine::Input::ScreenWidth / balance.Gameplay.Sensitivity;
  if (!_isDown) return Hold(FingerRest);
  // The bike would remember a swipe from its start lane, and follow it when the road has changed.
  if (steer.IsKeepLine()) return;
  const float missing = (way - steer.TriggerPosition) * unitsPerMetre * _mirror.Hand();
  if (std::abs(missing) < unitsPerMetre / 4) return;
  const float next = _finger.x + engine::Clamp(missing, -HighestFingerSpeed, HighestFingerSpeed);
  if (manner == Manner::Clumsy)
    Hold({engine::Clamp(next, 0, engine::Input::ScreenWidth), _finger.y});
  else if (next < 0 || next > engine::Input::ScreenWidth)
    LetGo();  // the next drag starts in the middle of the screen, where there is room
  else
    Hold({next, _finger.y});
}

float Pilot::RivalAside(const engine::SceneObject& bike) const {
  // Fights are impossible at the start, where all bikes keep their lanes.
  if (bike.Get<game::CarSteer>()->IsKeepLine()) return 0;
  constexpr float ReachAside = 4;      // how far to the side a rival can be struck, m
  constexpr float ReachAhead = 2;      // how far ahead a rival can be struck, m
  constexpr float ReachBehind = 1.4f;  // how far behind a rival can be struck, m
  // Ignores rivals who are faster or slower than the player by more than this, m/s. They are soon
  // out of reach.
  constexpr float LargestSpeedDifference = 50;
  for (const auto& rival : _race.rivals) {
    if (!rival || !rival->Get<game::FightingTarget>()->CanBeStruck()) continue;
    const engine::Vector3 way = rival->transform.Position() - bike.transform.Position();
    const float passes =
        rival->Get<game::CarControl>()->speed - bike.Get<game::CarControl>()->speed;
    if (std::abs(passes) > LargestSpeedDifference) continue;
    if (std::abs(way.x) < ReachAside && -ReachBehind < way.z && way.z < ReachAhead) return way.x;
  }
  return 0;
}

/// Swipes at a rival if there is room. Does not steer until the blow has landed.
bool Pilot::Strike(const engine::SceneObject& bike, const Road& road) {
  constexpr int ShortestSwipe = 6, LongestSwipe = 14;  // frames
  constexpr int LandingFrame = 42;    // frames from the start of a swipe until the blow lands
  constexpr int NextSwipeFrame = 75;  // frames from the start of a swipe until the next can start
  constexpr float FingerSpeed = 12;   // units a frame
  // Space that a swipe needs on both sides of the finger, screen units.
  constexpr float SwipeMargin = 250;
  if (_swipeFrame > 0 && ++_swipeFrame < NextSwipeFrame) {
    if (_swipeFrame <= _swipeEnd) Hold({_finger.x + _swipeSpeed, _finger.y});
    return _swipeFrame < LandingFrame;
  }
  _swipeFrame = 0;
  const float aside = RivalAside(bike);
  const float at = bike.transform.Position().x;
  const bool isBlocked = std::ranges::any_of(road, [&](const Obstacle& obstacle) {
    // Does not strike if an obstacle is less than this time away, s.
    constexpr float FreeTime = 1;
    const float nearest =
        std::min(std::abs(obstacle.x - at), std::abs(obstacle.x - at - engine::Sign(aside)));
    return obstacle.from < FreeTime && nearest < obstacle.halfWidth;
  });
  if (aside == 0 || isBlocked) return false;
  if (!_isDown) return Hold(FingerRest), true;
  if (_finger.x < SwipeMargin || _finger.x > engine::Input::ScreenWidth - SwipeMargin)
    return LetGo(), true;
  _swipeFrame = 1;
  _swipeEnd = ShortestSwipe + static_cast<int>(_chance() % (LongestSwipe - ShortestSwipe + 1));
  _swipeSpeed = FingerSpeed * engine::Sign(aside) * _mirror.Hand();
  ++_swipes;
  return true;
}

/// Returns all obstacles ahead. Leaves out rivals, because a push from a rival cannot throw the
/// player off the bike.
Pilot::Road Pilot::Look(engine::SceneObject& bike) const {
  constexpr float OwnHalfWidth = 0.7f;   // half the width of the bike and a safe distance, m
  constexpr float OwnHalfLength = 1.5f;  // half the length of the bike, m
  constexpr float LeastSpeed = 5;        // the pilot plans with at least this speed, m/s
  constexpr float SightDistance = 600;   // ignores cars that are further away, m
  Road road;
  const float at = bike.transform.Position().z;
  const float speed = std::max(bike.Get<game::CarControl>()->speed, LeastSpeed);
  const auto see = [&](float x, float halfWidth, float rear, float front, float itsSpeed) {
    const float closing = speed - itsSpeed;
    const float from = rear - at - OwnHalfLength, to = front - at + OwnHalfLength;
    if (to < 0 || (from > 0 && closing <= 0)) return;
    const float pace = std::max(closing, 1.f);
    road.push_back({x, halfWidth + OwnHalfWidth, from / pace, to / pace});
  };
  if (!_race.traffic) return road;
  const auto traffic = _race.traffic->Get<game::CarEnemySpawner>();
  for (const auto& [place, itsSpeed] : _hazards.Between(at, at + SightDistance))
    see(place.Center().x, place.Size().x / 2, place.min.z, place.max.z, itsSpeed);
  for (const auto& car : traffic->ActiveUnits()) {
    if (!car || (manner == Manner::Human && !Knows(*car))) continue;
    const bool isForward = car->MoveDirection() == game::Direction::Forward;
    if (car->IsRampCar() && isForward) continue;  // bikes can ride over the ramp on this car
    const float rear = car->CarBoundMinZ();
    see(car->CarPosition().x, car->HalfWidth(), rear, rear + car->Length(),
        car->IsOnRails() ? (isForward ? 1.f : -1.f) * car->Speed() : 0);
  }
  return road;
}

Pilot::Way Pilot::FindWay(const Road& road, float from, Vector2 borders) {
  constexpr int Steps = 30;
  constexpr float PlaceWidth = 0.25f;  // distance between neighbouring places across the road, m
  constexpr int Reach = 4;             // places by which the bike can move to the side in one step
  constexpr int ReactionSteps = 3;     // steps until the bike follows the finger
  // A path gets 1 point for each step without an obstacle. It loses this many points for each place
  // by which the bike moves to the side, so that the bike does not swerve for nothing.
  constexpr float PenaltyPerPlace = 0.005f;
  const int places = static_cast<int>((borders.y - borders.x) / PlaceWidth) + 1;
  const auto xOf = [&](int place) { return borders.x + PlaceWidth * static_cast<float>(place); };

  // For each step and each place across the road: 1 if the place is free, otherwise 0.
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

  // Places beyond the borders get this low value, so that the bike avoids them.
  constexpr float OutsideValue = -2;
  // For each place across the road: the number of steps for which the bike can ride on from there.
  std::vector<float> later(count + 2 * Reach, OutsideValue), best(count);
  // For the first steps: how many steps the bike can ride on from each place across the road. The
  // bike's next movements are chosen from these values.
  std::array<std::vector<float>, ReactionSteps + 1> worths;
  std::fill_n(later.begin() + Reach, count, 0.f);
  // Calculates how long the bike can ride on from each place, beginning with the last step. The
  // inner loops run over all places, because the processor can then calculate several at once.
  for (size_t step = Steps; step-- > 0;) {
    if (step < ReactionSteps) worths[step + 1] = later;
    std::fill(best.begin(), best.end(), OutsideValue);
    for (int aside = -Reach; aside <= Reach; ++aside) {
      const float effort = PenaltyPerPlace * static_cast<float>(std::abs(aside));
      const float* to = later.data() + Reach + aside;
      for (size_t i = 0; i < count; ++i) best[i] = std::max(best[i], to[i] - effort);
    }
    const float* free = isFree.data() + step * count;
    for (size_t i = 0; i < count; ++i) later[Reach + i] = free[i] * (best[i] + 1);
  }

  int place = std::clamp(engine::RoundToInt((from - borders.x) / PlaceWidth), 0, places - 1);
  const float lasts = later[static_cast<size_t>(Reach + place)] * Step;
  // Finds the place where the bike should be after `ReactionSteps` steps. In each step, the bike
  // only moves to the side if that makes the path better.
  for (size_t step = 0; step < ReactionSteps; ++step) {
    const float* to = worths[step + 1].data() + Reach + place;
    int way = 0;
    for (int aside = -Reach; aside <= Reach; ++aside)
      if (to[aside] - PenaltyPerPlace * static_cast<float>(std::abs(aside)) >
          to[way] - PenaltyPerPlace * static_cast<float>(std::abs(way)))
        way = aside;
    place += way;
  }
  return {PassFirst(road, from, xOf(place)), lasts};
}

float Pilot::PassFirst(const Road& road, float from, float way) {
  constexpr float Soon = 0.5f;        // s
  constexpr float Allowance = 0.25f;  // the bike may come this much nearer than planned, m
  for (const Obstacle& obstacle : road) {
    const float half = obstacle.halfWidth - Allowance, aside = from - obstacle.x;
    if (obstacle.from > Soon || std::abs(aside) < half) continue;
    way = aside > 0 ? std::max(way, obstacle.x + half) : std::min(way, obstacle.x - half);
  }
  return way;
}

// --- windows

void Pilot::Touch(Vector2 place) {
  Hold(place);
  const int patience = IsWild() ? static_cast<int>(_chance() % PressInterval) : PressInterval;
  _framesToPress = TouchTime + patience;
  _releaseAt = patience;
}

void Pilot::UseWindows() {
  if (_framesToPress-- > 0) {
    if (_framesToPress == _releaseAt) LetGo();
    return;
  }
  _framesToPress = 0;
  LetGo();
  auto things = _world.System<engine::Interface>().Touchables();
  std::erase_if(things, [this](const auto& thing) {
    const bool isButton = static_cast<bool>(thing.element->template Get<engine::Button>());
    const bool isHud =
        thing.path.starts_with("GameHud") || thing.path.find("RunHud") != std::string::npos;
    // Never presses the share button, because it writes a file to the user's computer.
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

/// Chooses a button in the shops. Every second time, this is a button that buys something, if there
/// is one. Otherwise it is any button that does not leave the shops.
std::optional<size_t> Pilot::GoShopping(const std::vector<std::string>& buttons) {
  constexpr int MostVisits = 40;
  constexpr std::array Sold{"Upgrades/", "/BUY", "/Buy", "UpgradePanel"};
  const auto isResult = [](const std::string& button) {
    return button.starts_with("Window/EndGame") || button.starts_with("Window/Advertisement");
  };
  if (std::ranges::any_of(buttons, isResult) || _visits++ >= MostVisits) return {};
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
