#include "traffic/traffic_stream.h"

#include <algorithm>
#include <stdexcept>

#include "data/firebase_parameters.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/log.h"
#include "race/race.h"
#include "road/lanes.h"
#include "road/world_loop.h"
#include "traffic/seeded_random.h"
#include "traffic/side_traffic.h"

namespace game {

using engine::Vector3;

namespace {

constexpr float LaneX = 1.5f;  // distance from a car to the line between the two lanes, m
// Distance from a lane to the same lane on the other half of a wide road, m.
constexpr Vector3 MirrorOffset{-8, 0, 0};
constexpr float StripToCar = 1;    // some cars drive this close to the middle of a wide road, m
constexpr float OffsetStep = 10;   // if a place is taken, the car appears this much farther on, m
constexpr float OutOfSight = 300;  // cars this far ahead of the player are out of sight, m
constexpr float Nearest = 240;     // cars appear at least this far ahead of the player, m
constexpr float SightTime = 2;     // least time until a fast player meets a new car, s
constexpr float Farthest = 700;    // cars appear at most this far ahead of the player, m
constexpr float FarthestInTurn = 420;  // `Farthest` for cars that come one at a time, m
// To plan where the player meets new cars, a slower player counts as riding this fast, m/s.
constexpr float LeastMeetingSpeed = 130;
constexpr float LeastEarlyMeetingSpeed = 115;  // `LeastMeetingSpeed` on early levels, m/s
// After a crash, new cars appear at least this far ahead of the player, m.
constexpr float FirstAfterRevive = 110;
constexpr float FirstOncomingAfterRevive = 180;  // least distance to new oncoming cars, m
// After a crash, new cars also appear at least this far beyond all cars that are still there, m.
constexpr float BehindFarthestCar = 30;
// New cars appear near a slow player again when the last car has driven this much farther away, m.
constexpr float RestartDistance = 100;
constexpr size_t PoolOfEachCategory = 10;  // cars of each category that are made before the race

/// Returns a factor of the distance between cars. The factor grows for fast players, who would
/// otherwise pass too many cars in a second to react.
float GapFactorAt(float speed) {
  constexpr float UsualSpeed = 112;  // m/s; the distance grows above this speed
  constexpr float Growth = 3;        // each further 1% of speed makes the distance 3% longer
  return 1 + Growth * std::max(0.f, speed / UsualSpeed - 1);
}

/// Returns which cars of a level take turns, so that the player meets only one car at a time. They
/// only do so on two-way roads. On late levels, where bikes are faster, all cars take turns. On
/// early levels and in the classic game, only cars of opposite directions do, and only on narrow
/// roads.
Turns TurnsOf(const ScriptableAccident& level) {
  constexpr int FirstLevel = 20;  // from this level on, all cars take turns
  if (level.TrafficType != TrafficType::TwoSide ||
      level.LineCount == LineCount::FourAndTrafficRight)
    return Turns::None;
  if (level.ID >= FirstLevel && level.ID != GuestLevel) return Turns::AllCars;
  return level.LineCount == LineCount::Two ? Turns::OppositeCars : Turns::None;
}

/// Returns a random offset of up to half a metre to either side.
float SeededOffset(int seed) {
  return static_cast<float>(SeededRandom(seed).Next(-50, 50)) / 100;
}

/// Returns x of a car on roads where the player meets cars one at a time. The car keeps to one side
/// of its lane, so that the player sees at once on which side there is room.
float LaneSideX(float x, const SpawnOptions& option, Direction direction) {
  // Distance between a car and the middle of its lane, m:
  constexpr float ToEdge = 0.95f;    // small cars keep this far toward the edge of the road, m
  constexpr float ToMiddle = 1;      // small cars keep this far toward the middle of the road, m
  constexpr float BigToEdge = 0.7f;  // big cars always keep this far toward the edge of the road, m
  const bool isBig = option.CarTypeId != CarCategoryId::SmallCar;
  const float toRight = isBig ? BigToEdge : SeededOffset(option.Seed) < 0 ? -ToMiddle : ToEdge;
  const float middle = (std::floor(x / LaneWidth) + 0.5f) * LaneWidth;
  return middle + (direction == Direction::Forward ? toRight : -toRight);
}

/// True for some small cars on wide roads. They drive close to the strip in the middle. Otherwise
/// the strip would stay free for the whole race.
bool KeepsToMiddleStrip(const SpawnOptions& option) {
  constexpr int Percent = 25;  // this many percent of the small cars drive near the strip
  SeededRandom random(option.Seed);
  random.Next();  // drops the first number, which SeededOffset has already used
  return option.CarTypeId == CarCategoryId::SmallCar && random.Next(0, 100) < Percent;
}

/// Gives each car of the level its own random seed if the level has none, so that the cars differ.
void EnrichSeeds(TrafficSettings& pattern) {
  const auto hasSeed = [](const SpawnOptions& option) { return option.Seed != 0; };
  if (std::ranges::any_of(pattern.Options, hasSeed)) return;
  SeededRandom random(pattern.TrafficSeed);
  for (SpawnOptions& option : pattern.Options) option.Seed = random.Next();
}

ScriptableAccident InMode(ScriptableAccident level, TrafficMode mode) {
  if (mode == TrafficMode::Normal) return level;
  const bool isHighway = mode == TrafficMode::Highway;
  level.TrafficType = isHighway ? TrafficType::Forward : TrafficType::Backward;
  level.Type = isHighway ? LevelType::Highway : LevelType::Opposite;
  return level;
}

}  // namespace

TrafficStream::TrafficStream(engine::Ref<CarEnemySpawner> spawner, StreamPlan plan)
    : _spawner(spawner), _plan(std::move(plan)) {}

bool TrafficStream::HasMirrorCar(const SpawnOptions& option) const {
  return _plan.lines == LineCount::Four ||
         (_plan.lines == LineCount::Three && option.Side == Side::Right);
}

engine::Task<> TrafficStream::Initialize() {
  // Makes the cars of each category. The category that is needed first comes first.
  std::vector<CarCategoryId> made;
  for (const SpawnOptions& first : _plan.options) {
    if (std::ranges::count(made, first.CarTypeId)) continue;
    made.push_back(first.CarTypeId);
    std::vector<int> seeds;
    for (const SpawnOptions& option : _plan.options) {
      if (option.CarTypeId != first.CarTypeId) continue;
      if (seeds.size() < PoolOfEachCategory) seeds.push_back(option.Seed);
      if (seeds.size() < PoolOfEachCategory && HasMirrorCar(option)) seeds.push_back(option.Seed);
    }
    co_await _spawner->pool->Fill(std::move(seeds), 1);
  }
}

// --- where the next car comes

const SpawnOptions* TrafficStream::Peek() const {
  const bool isOver = _plan.options.empty() || (_plan.tailing == Tailing::End && _timesThrough > 0);
  return isOver ? nullptr : &_plan.options[_next];
}

engine::Ref<engine::SceneObject> TrafficStream::LastSpawnedCar() const {
  if (!_lastCar || _lastCar->Generation() != _lastGeneration || !_lastCar->object.IsActive())
    return nullptr;
  return _lastCar->object;
}

Vector3 TrafficStream::NextPosition() {
  const float x = Peek()->Side == Side::Left ? -LaneX : LaneX;
  if (const auto car = LastSpawnedCar()) _lastPlace = car->transform.Position().z;
  const BikeOnRoad& player = _spawner->Player();
  _isAfterFall &= player.speed < LeastMeetingSpeed;
  if (!_lastPlace) {
    const float first = _plan.firstDistance + _accumulatedOffset;
    const bool isInTurn = _plan.turns == Turns::AllCars && _isAfterFall && player.isThere;
    return {x, 0, isInTurn ? PlaceInTurn(first) : first};
  }
  float z = *_lastPlace + _gap * GapFactorAt(player.speed) / _toggle.density + _accumulatedOffset;
  const float closingSpeed = player.speed + std::max(_plan.speed, _plan.speedBeyond);
  if (player.isThere)
    z = std::max(z, player.position.z + std::max(Nearest, SightTime * closingSpeed));
  const float inTurn = _plan.turns != Turns::None && player.isThere ? PlaceInTurn(z) : z;
  _turnOffset = inTurn - z;
  return {x, 0, inTurn};
}

/// Returns the first place from `z` on where a new car can appear, so that the player meets no
/// other car at the same time. If all cars take turns, also keeps cars in the same lane apart, so
/// that no car hides behind another.
float TrafficStream::PlaceInTurn(float z) const {
  const bool isForAll = _plan.turns == Turns::AllCars;
  const float leastSpeed = isForAll ? LeastMeetingSpeed : LeastEarlyMeetingSpeed;
  // Least time between two cars that the player meets, s.
  const float timeBetweenCars = isForAll ? 0.6f : 0.45f;
  // Least time between two cars in one lane, s. Between them, the player can meet a car in the
  // other lane.
  const float timeInOneLane = 2 * timeBetweenCars;
  constexpr float PlayerAcceleration = 40;  // the player's acceleration after a crash, m/s²
  const BikeOnRoad& player = _spawner->Player();
  const auto closingSpeed = [&](Direction direction, float speed) {
    return std::max(player.speed, leastSpeed) + (direction == Direction::Backward ? speed : -speed);
  };
  // A player who is still gaining speed will arrive later, as if starting from farther back.
  const float missingSpeed = _isAfterFall ? std::max(0.f, leastSpeed - player.speed) : 0;
  const float start = player.position.z - missingSpeed * missingSpeed / (2 * PlayerAcceleration);
  const float itsClosingSpeed = closingSpeed(_plan.direction, _plan.speed);
  float time = (z - start) / itsClosingSpeed;
  for (bool isFree = false; !isFree;) {
    isFree = true;
    for (const auto& car : _spawner->ActiveUnits()) {
      const Vector3 place = car->CarPosition();
      const Direction direction = car->MoveDirection();
      if (direction == _plan.direction && !isForAll) continue;
      const float meetingTime = (place.z - start) / closingSpeed(direction, car->Speed());
      const float room = direction == _plan.direction ? timeInOneLane : timeBetweenCars;
      if (std::abs(place.x) > LaneWidth || std::abs(time - meetingTime) > 0.99f * room) continue;
      time = meetingTime + room;
      isFree = false;
    }
  }
  return start + time * itsClosingSpeed;
}

/// Lets the next car appear near the player if the player is slow and the cars ahead have driven
/// away. Otherwise the road ahead would stay empty.
void TrafficStream::ForgetWhatDroveOff() {
  const BikeOnRoad& player = _spawner->Player();
  const auto car = LastSpawnedCar();
  if (!car || !player.isThere) return;
  const float ahead = car->transform.Position().z - player.position.z;
  if (!_lastAhead) _lastAhead = ahead;
  if (ahead > *_lastAhead + RestartDistance) StartAnewAt(player.position.z + OutOfSight);
}

bool TrafficStream::CanSpawn() {
  if (!Peek() || !_spawner || _toggle.density <= 0) return false;
  ForgetWhatDroveOff();
  const Vector3 next = NextPosition();
  const BikeOnRoad& player = _spawner->Player();
  const float farthest = _plan.turns != Turns::None ? FarthestInTurn : Farthest;
  if (player.isThere && next.z > player.position.z + farthest) return false;
  return _spawner->IsValidPosition(IsShifted() ? next + MirrorOffset : next);
}

/// True if another car is at `place`, for example one that drives the other way.
bool TrafficStream::IsTaken(Vector3 place) const {
  // The place is taken if a car is closer than this, m across and along the road.
  constexpr float Across = 2.5f, Along = 15;
  return std::ranges::any_of(_spawner->ActiveUnits(), [&](const auto& car) {
    const Vector3 offset = car->CarPosition() - place;
    return std::abs(offset.x) < Across && std::abs(offset.z) < Along;
  });
}

void TrafficStream::AddOffset(int limit) {
  if (Peek() && _spawner && _toggle.density > 0 && NextPosition().z < static_cast<float>(limit))
    _accumulatedOffset += OffsetStep;
}

void TrafficStream::StartAnewAt(float z) {
  _lastCar = nullptr;
  _lastPlace.reset();
  _plan.firstDistance = z;
  _accumulatedOffset = _turnOffset = 0;
}

void TrafficStream::BeginAfterFall(float z) {
  StartAnewAt(z);
  _isAfterFall = true;
}

void TrafficStream::MoveBack(float distance) {
  if (_lastPlace) *_lastPlace -= distance;
  _plan.firstDistance -= distance;
  _plan.stretches.MoveBack(distance);
}

void TrafficStream::Advance() {
  if (++_next < _plan.options.size()) return;
  _next = 0;
  ++_timesThrough;
}

void TrafficStream::Toggle(const TrafficToggle& toggle) {
  _toggle = toggle;
  // While a car is being placed, does nothing: Place calls SkipClosed when the car is there.
  if (!_isSpawning) SkipClosed();
}

void TrafficStream::SkipClosed() {
  for (; _toggle.cars > 0 && Peek(); --_toggle.cars) {
    if (Peek()->Side == Side::Left ? _toggle.left : _toggle.right) return;
    _gap += Peek()->SpaceAfter;
    Advance();
  }
}

/// Shortens the distance to the next car if the last one was placed farther ahead than planned. The
/// next car then still appears where it was planned. Leaves out cars that have no room there. If
/// all cars take turns, none is left out, because PlaceInTurn keeps them apart.
void TrafficStream::CatchUp(float& space) {
  constexpr float LeastSpace = 30;  // m
  const bool isForAll = _plan.turns == Turns::AllCars;
  space = std::max(_plan.stretches.SpaceAfter(isForAll ? LeastSpace : 0),
                   space - _turnOffset * _toggle.density / GapFactorAt(_spawner->Player().speed));
  for (; !isForAll && space < LeastSpace && Peek(); Advance())
    space += _plan.stretches.SpaceAfter(Peek()->SpaceAfter);
}

// --- placing the next car

void TrafficStream::Spawn() {
  const Vector3 position = NextPosition();
  SpawnOptions option = *Peek();
  _plan.stretches.OnCarSpawn(position.z);
  option.SpaceAfter = _plan.stretches.SpaceAfter(option.SpaceAfter);
  Advance();
  if (_turnOffset > 0) CatchUp(option.SpaceAfter);
  if (!_plan.stretches.IsOpen(option.Side)) {
    _lastCar = nullptr;
    _lastPlace = position.z;
    _gap = option.SpaceAfter;
    _accumulatedOffset = 0;
    return;
  }
  _isSpawning = true;
  _lastAhead.reset();
  if (const BikeOnRoad& player = _spawner->Player(); player.isThere)
    _lastAhead = position.z - player.position.z;
  const bool isOncoming = _plan.direction == Direction::Backward;
  const float speed = _plan.speed * _plan.stretches.Speed(isOncoming) * _toggle.speed;
  const bool isOncomingBeyond = _plan.beyond == Direction::Backward;
  const float speedBeyond =
      _plan.speedBeyond * _plan.stretches.Speed(isOncomingBeyond) * _toggle.speed;
  Place(shared_from_this(), std::move(option), position, speed, speedBeyond).Forget();
}

/// Places a car. On wide roads, may place a second car on the other half of the road. If a car
/// cannot be made, continues with the next one.
engine::Task<> TrafficStream::Place(std::shared_ptr<TrafficStream> self, SpawnOptions option,
                                    Vector3 position, float speed, float speedBeyond) {
  try {
    const StreamPlan& plan = self->_plan;
    position.x = plan.turns == Turns::AllCars ? LaneSideX(position.x, option, plan.direction)
                                              : position.x + SeededOffset(option.Seed);
    Vector3 mirrored = position + MirrorOffset;
    const bool isWide = plan.lines == LineCount::Three || plan.lines == LineCount::Four;
    if (isWide && KeepsToMiddleStrip(option)) {
      if (option.Side == Side::Left)
        position.x = -LaneWidth + StripToCar;
      else
        mirrored.x = -LaneWidth - StripToCar;
    }
    const auto rules = plan.changesLines ? option.SwitchLineRules : std::vector<SwitchLineRule>();
    // On a road with three lanes, the far half has only one, so its cars never change lanes.
    const auto rulesBeyond = plan.lines == LineCount::Four ? rules : std::vector<SwitchLineRule>();
    if (self->HasMirrorCar(option) && self->_spawner->MayAppear(mirrored) &&
        !self->IsTaken(mirrored))
      co_await self->_spawner->CreateCar(mirrored, plan.beyond, speedBeyond, option.Seed,
                                         rulesBeyond);
    const auto car = co_await self->_spawner->CreateCar(self->IsShifted() ? mirrored : position,
                                                        plan.direction, speed, option.Seed, rules);
    self->_lastCar = car;
    self->_lastGeneration = car ? car->Generation() : 0;
  } catch (const engine::Gone&) {
    throw;  // the race has ended
  } catch (const std::exception& error) {
    engine::log::Error("A car of the traffic was left out: {}", error.what());
  }
  self->_lastPlace = position.z;
  self->_gap = option.SpaceAfter;
  self->SkipClosed();
  self->_accumulatedOffset = 0;
  self->_isSpawning = false;
}

// --- all streams of a race

TrafficFactory::TrafficFactory(Race& race, WorldLoop& loop, legacy::FirebaseParameters& parameters)
    : _race(race), _parameters(parameters) {
  loop.Moved.Add(this, [this](float distance) {
    for (const auto& traffic : _traffic) static_cast<TrafficStream&>(*traffic).MoveBack(distance);
  });
}

engine::Ref<CarEnemySpawner> TrafficFactory::Spawner() const {
  if (!_race.traffic)
    throw std::logic_error("traffic was asked for before the level had its spawner");
  return _race.traffic->Get<CarEnemySpawner>();
}

const TrafficStreams& TrafficFactory::Create(const ScriptableAccident& description) {
  const ScriptableAccident level = InMode(description, DebugTrafficMode);
  const auto spawner = Spawner();
  spawner->Begin(level);
  TrafficSettings pattern = level.NewTrafficSettings;
  EnrichSeeds(pattern);
  for (SpawnOptions& option : pattern.Options)
    option.CarTypeId = spawner->pool->CategoryOf(option.Seed);
  const auto start = static_cast<float>(level.StartDistance);
  std::vector<legacy::TrafficSettings> obstacles;
  for (const legacy::TrafficSettings& setting : level.TrafficSettings)
    if (setting.IsObstacle) obstacles.push_back(setting);
  spawner->SpawnObstacles(std::move(obstacles), start, level.FinishDistance()).Forget();
  const bool isBackward = level.TrafficType == TrafficType::Backward;
  const auto stream = [&](Direction direction, float space, std::optional<Side> only = {}) {
    StreamPlan plan{.direction = direction,
                    .firstDistance = start + space,
                    .speed = direction == Direction::Forward ? pattern.ForwardTrafficSpeed
                                                             : pattern.BackwardTrafficSpeed,
                    .lines = level.LineCount,
                    .tailing = pattern.Tailing,
                    .stretches = TrafficSettingsApplicator(level),
                    .changesLines = level.TrafficType == TrafficType::Forward,
                    .beyond = isBackward ? Direction::Forward : Direction::Backward,
                    .speedBeyond = isBackward ? level.RightLineSpeed : level.LeftLineSpeed,
                    .turns = TurnsOf(level)};
    for (const SpawnOptions& option : pattern.Options)
      if (!only || option.Side == *only) plan.options.push_back(option);
    _traffic.push_back(std::make_shared<TrafficStream>(spawner, std::move(plan)));
  };
  _traffic.clear();
  switch (level.TrafficType) {
    case TrafficType::Forward:
      stream(Direction::Forward, pattern.SpaceBeforeFirstSpawn);
      break;
    case TrafficType::Backward:
      stream(Direction::Backward, pattern.SpaceBeforeFirstSpawn);
      break;
    case TrafficType::TwoSide:
      stream(Direction::Forward, pattern.SpaceBeforeFirstSpawnAlternative, Side::Right);
      stream(Direction::Backward, pattern.SpaceBeforeFirstSpawn, Side::Left);
      break;
  }
  if (level.LineCount == LineCount::Two)
    _traffic.push_back(OtherCarriageway(spawner, level, pattern));
  return _traffic;
}

/// Adds cars to the other half of the road if the level uses only one half. These cars drive the
/// other way, behind a wall where no bike can reach them.
std::shared_ptr<TrafficStream> TrafficFactory::OtherCarriageway(
    engine::Ref<CarEnemySpawner> spawner, const ScriptableAccident& level,
    const TrafficSettings& pattern) {
  const bool isOncoming = level.TrafficType != TrafficType::Backward;
  StreamPlan plan{.direction = isOncoming ? Direction::Backward : Direction::Forward,
                  .firstDistance = static_cast<float>(level.StartDistance) + OutOfSight,
                  .speed = isOncoming ? level.LeftLineSpeed : level.RightLineSpeed,
                  .lines = LineCount::FourAndTrafficLeft};
  // Starts in the middle of the list of cars, so that the two halves of the road show different
  // cars.
  const size_t count = pattern.Options.size();
  for (size_t i = 0; i < count; ++i)
    plan.options.push_back(pattern.Options[(count / 2 + i) % count]);
  return std::make_shared<TrafficStream>(spawner, std::move(plan));
}

/// Places new cars near the player after a crash. During the crash the cars ahead drove far away,
/// and oncoming cars came close.
void TrafficFactory::ClearAfterRevive() {
  const auto spawner = Spawner();
  constexpr float NearPlayer = 5;  // cars this close to the player are removed, m
  // Oncoming cars that the player would meet within this time are removed, s.
  constexpr float SafeTime = 3;
  spawner->DisableCarLineSwitch();
  spawner->RemoveBehindPlayer();
  spawner->RemoveNearPlayer(NearPlayer);
  spawner->RemoveOncoming(SafeTime);
  spawner->RemoveKilled();
  const float player = spawner->Player().position.z, horizon = player + FirstOncomingAfterRevive;
  spawner->RemoveBeyond(horizon);
  for (const auto& traffic : _traffic) {
    auto& stream = static_cast<TrafficStream&>(*traffic);
    const bool isOncoming = stream.Way() == Direction::Backward;
    float start = player + (isOncoming ? FirstOncomingAfterRevive : FirstAfterRevive);
    for (const auto& car : spawner->ActiveUnits())
      if (const float z = car->CarPosition().z; z <= horizon)
        start = std::max(start, z + BehindFarthestCar);
    stream.BeginAfterFall(start);
  }
}

void TrafficFactory::Toggle(const TrafficToggle& asked) {
  TrafficToggle toggle = asked;
  toggle.cars = engine::RoundToInt(static_cast<float>(asked.cars) * _parameters.DensityBurstMul);
  for (const auto& traffic : _traffic) static_cast<TrafficStream&>(*traffic).Toggle(toggle);
  if (!_traffic.empty()) Spawner()->SetSpeed(toggle.speed);
}

void TrafficFactory::KeepLanes() {
  const auto spawner = Spawner();
  spawner->DisableCarLineSwitch();
  spawner->sideTraffic->Close();
}

}  // namespace game
