/*
 * Turns the traffic and the wishes of the bike's mind into an angle for the front wheels. Each
 * frame it measures the gaps to cars, picks a lane with a pace for changing to it, and aims at a
 * point ahead, which yields auto_steer_angle. The physics step then straightens the body along the
 * road and eases the wheels toward that angle. The lane choice ends up in lane_target and
 * lane_offset, while the aim takes its x from the mind and adds the pulls and swings that other
 * components have registered.
 */
#include "bike/car_steer.h"

#include "bike/mind.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Time;
using engine::Vector3;

namespace {
// Greatest difference in height at which a car counts as being on the same road, m.
constexpr float HeightRange = 2.5f;
// Usual mass of a bike, kg. Heavier bikes change lanes more slowly.
constexpr float ReferenceMass = 1250;
}  // namespace

void CarSteer::Constructor(GameService& game, legacy::FirebaseParameters& parameters,
                           RoadTrafficService& traffic) {
  _game = &game;
  _parameters = &parameters;
  _traffic = &traffic;
}

// The minus sign makes the index grow to the left: x = 2 gives floor(0.5) = 0, x = -6 gives
// floor(-1.5) = -2 and so lane 2. Places beyond the outer lanes count as lane 0 or 3, so the
// result is always a valid index into Dangers::lanes.
int CarSteer::GetLaneIndex(float x) {
  return std::clamp(-static_cast<int>(std::floor(x / LaneWidth)), 0, 3);
}

void CarSteer::OnStart() {
  _maneuverability = ReferenceMass / control->body->mass;
  // Better brakes allow a shorter gap. This changes the stored setting, so it must run only once
  // per bike, or the gap would shrink again each time.
  settings.safe_distance_mul /=
      Lerp(1, control->upgrades->brake_mul, _parameters->BrakesReduceSafety);
  LookAhead();
  SteerControl();
  Radar();
}

void CarSteer::KeepLine() {
  _isKeepLine = true;
  // Sets lane_target at once as well, so that it doesn't drift in from its old value while
  // LaneSelector holds it at the kept x.
  lane_target = _keptPosition = transform.Position().x;
}
void CarSteer::ReleaseLine() {
  _isKeepLine = false;
}

// --- each frame

void CarSteer::OnUpdate() {
  if (!_game->StabilizationAllowed) return LookAhead();
  CalculateSafety();  // uses the distances to cars that Radar measured in the last frame
  Radar();
  LaneSelector();
  AutoSteer();
}

/// Keeps a waiting bike upright by steering straight ahead.
void CarSteer::LookAhead() {
  _motoSteerTarget = transform.Position() + engine::Forward * 10.f;
}

void CarSteer::CalculateSafety() {
  const float side = transform.Position().x;
  // At or below the speed of the traffic the product is zero or negative, so the default gap
  // applies.
  safe_distance = std::max(settings.safe_distance_default,
                           (control->speed - _traffic->speed) * settings.safe_distance_mul);
  safe = !(side > 0 && dist2nearest_r < safe_distance) &&
         !(side < 0 && dist2nearest_l < 2 * safe_distance);
  follow_zone = dist2nearest_r < settings.follow_distance_min && side > settings.followZoneX;
}

// The lists hold pointers into _traffic->cars and are valid only while that container stays
// unchanged, so they are rebuilt on each call. A car at x = -6 can be in both _left and _lane2,
// because _left covers all lanes left of the middle.
void CarSteer::Radar() {
  for (auto* list : {&_right, &_left, &_lane2, &_lane3}) list->clear();
  const float height = transform.Position().y;
  for (const CarOnRoad& car : _traffic->cars) {
    if (std::abs(car.position.y - height) >= HeightRange) continue;
    if (std::abs(car.position.x) < _game->RoadWidth)
      (car.position.x > 0 ? _right : _left).push_back(&car);
    const int lane = GetLaneIndex(car.position.x);
    if (lane == 2) _lane2.push_back(&car);
    if (lane == 3) _lane3.push_back(&car);
  }
  dist2nearest_r = Dist2NearestTrafficCar(_right);
  dist2nearest_l = Dist2NearestTrafficCar(_left);
  _dist2Lane2 = Dist2NearestTrafficCar(_lane2);
  _dist2Lane3 = Dist2NearestTrafficCar(_lane3);
}

float CarSteer::Dist2NearestTrafficCar(const std::vector<const CarOnRoad*>& cars) const {
  const Vector3 own = transform.Position();
  // Skips cars that the bike is already passing. The skipped stretch grows as the bike moves left:
  // at x = -0.5 half of the parameter is added, from x = -1 on all of it. The returned distance
  // still counts from the bike's own position.
  const float countedFrom = own.z + CarControl::HalfLength +
                            _parameters->IgnoreRangeOfRightTrafficDuringOvertake * Clamp01(-own.x);
  float nearest = NoObstacleDistance;
  for (const CarOnRoad* car : cars)
    if (!car->isRamp && car->rear > countedFrom) nearest = std::min(nearest, car->rear - own.z);
  return nearest;
}

// Looks 2 m to each side of the bike's own x instead of at fixed lanes, so a car across the lane
// border counts too. Reads the traffic directly and doesn't depend on Radar.
float CarSteer::DistanceToCarAhead() const {
  const Vector3 own = transform.Position();
  float nearest = NoObstacleDistance;
  for (const CarOnRoad& car : _traffic->cars) {
    const bool isInTheWay = std::abs(car.position.x - own.x) < LaneWidth / 2 && !car.isRamp &&
                            std::abs(car.position.y - own.y) < HeightRange;
    // Measures the distance to the car's rear end. Ignores cars whose rear end is already behind
    // the bike.
    if (isInTheWay && car.rear > own.z) nearest = std::min(nearest, car.rear - own.z);
  }
  return nearest;
}

/// Tells for each lane whether cars are too close.
struct CarSteer::Dangers {
  struct Lane {
    bool isNear, isMedium;
    bool IsSafe() const { return !isNear && !isMedium; }
  };
  Lane lanes[4];  // the lanes of the road, from right to left
  bool isFarLeft;
};

// Near limits grow with speed: 40 m/s gives 20 m on the right and 36 m on the left, 20 m/s gives
// 12 m and 18 m. The medium limit can be smaller than the near one, which is why IsSafe checks
// both.
CarSteer::Dangers CarSteer::FindDangers() const {
  const float opposite = safe_distance * settings.safe_distance_opposite;
  const float nearRight = std::max(12.f, 0.5f * control->speed);
  const float nearLeft = std::max(15.f, 0.9f * control->speed);
  return {{{dist2nearest_r < nearRight, dist2nearest_r < safe_distance},
           {dist2nearest_l < nearLeft,
            dist2nearest_l < std::min(settings.mid_danger_dist_max, opposite)},
           {_dist2Lane2 < nearRight, _dist2Lane2 < safe_distance},
           {_dist2Lane3 < nearLeft, _dist2Lane3 < safe_distance}},
          dist2nearest_l < std::min(settings.far_danger_dist_max, 2 * opposite)};
}

void CarSteer::LaneSelector() {
  // Each rider keeps a slightly different distance from the middle of the lane.
  float offset = _offsetSelected;
  // Draws once each time the throttle opens. The local offset was copied before, so the new value
  // counts from the next frame. A bike of exactly the reference mass gets a range of 0.
  if (control->accelerate && !_isOffsetSet) {
    const float range = std::min(std::abs(_maneuverability - 1), settings.offsetRandomRange);
    _offsetSelected = engine::random::Range(-range, range);
    _isOffsetSet = true;
  } else if (!control->accelerate) {
    _offsetSelected = 0;
    _isOffsetSet = false;
  }

  const float side = transform.Position().x;
  const float overtaking = std::abs(control->speed - _traffic->speed);
  // The nearer the car, the quicker the lane change: 30 m at 25 m/s difference on the left gives 1
  // / (3 - 0.5) = 0.4. The floor of 0.01 prevents division by zero and limits the result to 100.
  // Must come before ChooseTarget, where some rules replace the value.
  speed_of_action = side <= 0 && !_traffic->isHighway
                        ? 1 / std::max(0.01f, 0.1f * dist2nearest_l - Clamp01(0.02f * overtaking))
                        : 1 / std::max(0.01f, 0.1f * dist2nearest_r - Clamp01(0.01f * overtaking));

  float target = _keptPosition;
  if (!_isKeepLine) {
    const Dangers dangers = FindDangers();
    target = ChooseTarget(dangers, offset);
    if (lineCount > 2) target = ChooseSafeLane(dangers, target);
    speed_of_action = std::max(settings.speedOfActionMinimum, speed_of_action);
    speed_of_action = (nitro->IsActive() ? 0.1f : speed_of_action) *
                      std::max(1.f, control->speed * settings.speedOfActionSpeedMul);
  }
  if (_traffic->isWrongWay) speed_of_action = 100;
  const auto follow = [this](float& value, float wanted, float leastShare) {
    // The share is meant for a frame of 1/60 s, and the next line scales it to the real frame
    // time. At 30 frames per second, a share of 0.2 becomes 0.4.
    const float share = Clamp(speed_of_action * _maneuverability, leastShare, 1);  // in 1/60 s
    value = Lerp(value, wanted, share * (60 * Time::RealDelta()));
  };
  follow(lane_target, target, 0.001f);
  follow(lane_offset, offset, 0.002f);
}

/// Chooses a lane on roads with two lanes: right while the throttle is closed, left while it is
/// open. If several rules apply, the last one wins.
float CarSteer::ChooseTarget(const Dangers& dangers, float& offset) {
  constexpr float OwnLaneX = 2, OppositeLaneX = -2;
  const bool isHeld = control->accelerate;
  const float side = transform.Position().x;
  const auto& [right, left, lane2, lane3] = dangers.lanes;
  float target = OwnLaneX;
  const auto rule = [&](LaneRule which, float lane) {
    current_rule = which;
    target = lane;
  };
  current_rule = LaneRule::Rolls;
  if (isHeld) {
    rule(LaneRule::Overtakes, OppositeLaneX);
    // The deviation fades out with distance and is 0 from 100 m on. At 25 m it is (cos(0.71) +
    // shift) * 0.75 * range, where the cosine is about 0.76.
    if (transform.Position().x < 0)
      offset =
          (std::cos(std::sqrt(Clamp01(0.02f * dist2nearest_l))) + settings.laneDeviationShift) *
          Clamp01(1 - 0.01f * dist2nearest_l) * settings.laneDeviationRange;
  }
  // From here on the target no longer changes, since each rule for a closed throttle names the
  // right lane and each rule for an open one the left. The rules only decide current_rule and, in
  // two cases, speed_of_action.
  if (left.isMedium && !isHeld) rule(LaneRule::Returns, OwnLaneX);
  if (right.isMedium && isHeld) rule(LaneRule::Passes, OppositeLaneX);
  if (right.isMedium && !isHeld && side <= 0 && !left.isMedium) rule(LaneRule::Yields, OwnLaneX);
  if (right.isMedium && left.isNear && dist2nearest_l < dist2nearest_r && isHeld) {
    rule(LaneRule::Squeezes, OppositeLaneX);
    speed_of_action = 0.25f;
  }
  if (side <= 0 && !dangers.isFarLeft && dist2nearest_r < 2 * safe_distance && isHeld)
    rule(LaneRule::Stays, OppositeLaneX);
  if (side > 0 && !right.isNear && isHeld && left.isMedium) {
    rule(LaneRule::Dares, OppositeLaneX);
    speed_of_action = 1;
  }
  // ChooseSafeLane uses this as an index right afterwards, so it must be set before that call.
  _currentLane = GetLaneIndex(transform.Position().x);
  return target;
}

/// Chooses a lane on wide roads. Stays in the current lane if it is free, otherwise takes the
/// player's lane.
float CarSteer::ChooseSafeLane(const Dangers& dangers, float target) {
  // A free current lane wins the search, as its distance is 0. Another lane results only if the
  // bike is beyond lineCount: with three lanes, a bike in lane 3 goes to lane 2 if that is free.
  if (dangers.lanes[_currentLane].IsSafe()) {
    int nearest = 0;
    for (int lane = 0; lane < lineCount; ++lane)
      if (dangers.lanes[lane].IsSafe() &&
          std::abs(_currentLane - lane) < std::abs(_currentLane - nearest))
        nearest = lane;
    return LaneCentre(nearest);
  }
  _playerLane = GetLaneIndex(PlayerLaneX());
  return dangers.lanes[_playerLane].IsSafe() ? LaneCentre(_playerLane) : target;
}

// Without a player's bike, its own x is used. ChooseSafeLane then tests the blocked lane again and
// keeps the target it was given.
float CarSteer::PlayerLaneX() const {
  const auto player = control->mind->PlayerBike();
  return player ? player->transform.Position().x : transform.Position().x;
}

void CarSteer::AutoSteer() {
  const Vector3 own = transform.Position();
  const float speed = control->speed;
  const float distanceAhead = Lerp(dist2nearest_l, dist2nearest_r, own.x);
  // Looks 10 to 20 m ahead: a car at 14 m and a speed of 30 m/s give 14 m.
  float lookZ = std::min(own.z + 20, own.z + std::max(std::min(distanceAhead, speed), 10.f));
  lookZ = std::max(own.z + 5, lookZ);
  // The player's point is 8 m nearer, so the same sideways distance asks for a sharper turn. It
  // stays at least 5 m ahead at 20 m/s and 3 m at 50 m/s.
  if (control->IsPlayer())
    lookZ = std::max(own.z + Lerp(2, 0, engine::InverseLerp(20, 50, speed)) + 3, lookZ - 8);
  _destabilizingOffset = Lerp(_destabilizingOffset, 0, Time::Delta());
  float x = control->mind->Place();
  RawCalculatedPosition = {x, own.y, lookZ};
  if (!_isKeepLine) {
    x += SteerOffset() + GiveWay;
    // A rider who was hit sways and pays no attention to cars.
    if (!IsWeaving()) x = control->mind->AvoidCars(x);
    x = _weaving.Combine(x,
                         [now = static_cast<float>(Time::Now())](float sum, engine::Vector2 wave) {
                           return sum + std::sin(now * wave.y) * wave.x;
                         });
  }

  // While a pull is active, the share is 1 and the lean target follows at once. Without one, it
  // eases back.
  const float recovery = SteerOffset() == 0 ? Time::Delta() * settings.counterSteerRecoverySpeed *
                                                  Clamp(speed_of_action, 1, 3)
                                            : 1;
  const bool tips = !_isKeepLine && control->mind->ThrottleChanges();
  _motoSteerTarget = {tips ? own.x - x : Lerp(_motoSteerTarget.x, x, recovery), own.y, lookZ};
  _steerTarget = !control->IsDead() ? Vector3(x, own.y, lookZ) : Vector3(500, 0, 0);

  const Vector3 toTarget = _steerTarget - transform.PointToWorld(settings.sensor);
  // A rival who was hit reels slowly from side to side, so that players can follow it.
  constexpr float DizzySideSpeed = 3.5f;  // m/s
  const bool isDizzy = IsWeaving() && !control->IsPlayer();
  // Limits the sideways speed, not the angle. At 35 m/s, 10 m ahead take 10/35 s, so a dizzy rival
  // may aim at most 3.5 * 10/35 = 1 m aside, about 6 degrees.
  const float mostSideways =
      (isDizzy ? DizzySideSpeed : settings.mostSideSpeed) * toTarget.z / std::max(speed, 1.f);
  const float wantedYaw = std::atan2(Clamp(toTarget.x, -mostSideways, mostSideways), toTarget.z) *
                          engine::RadiansToDegrees;
  auto_steer_angle = engine::DeltaAngle(transform.Euler().y, wantedYaw);
}

void CarSteer::PullAside(engine::Component& who, float metres) {
  if (metres == 0)
    _aside.TakeBack(who);
  else
    _aside.Set(who, metres);
}

// Opposite pulls of the same size cancel out, and AutoSteer then acts as if nobody pulled.
float CarSteer::SteerOffset() const {
  return _aside.Combine(0.f, std::plus<>());
}

// Amplitude 0 must remove the entry rather than store it, because IsWeaving counts entries of any
// size and AutoSteer stops avoiding cars while it is true.
void CarSteer::Weave(engine::Component& who, float amplitude, float frequency) {
  if (amplitude == 0)
    _weaving.TakeBack(who);
  else
    _weaving.Set(who, {amplitude, frequency});
}

bool CarSteer::IsWeaving() const {
  return _weaving.Combine(false, [](bool, engine::Vector2) { return true; });
}

void CarSteer::DestabilizeFromDamage(Vector3 point, float impulse) {
  const Vector3 toPoint = point - transform.Position();
  // A new hit replaces the remaining swerve instead of adding to it. The sign flips between hits
  // in front of and behind the bike, and the size stays within 5 m.
  _destabilizingOffset =
      Clamp(engine::Sign(toPoint.x) * _parameters->DamageDestabilizeSteering * impulse * 0.0002f,
            -5, 5) *
      engine::Sign(toPoint.z);
}

// --- each physics step

void CarSteer::OnPhysicsStep() {
  LaneAlign();
  SteerControl();
}

void CarSteer::LaneAlign() {
  if (!control->wheels[2]->IsGrounded() && !control->wheels[3]->IsGrounded()) {
    // After a jump, the alignment starts from zero and takes 100 grounded steps to regain full
    // strength, so the bike isn't twisted abruptly on landing.
    _alignGrow = 0;
    return;
  }
  _alignGrow = Clamp01(_alignGrow + 0.01f);
  engine::Quaternion rotation = control->body->Rotation();
  // This is a quaternion component, not an angle: for a pure turn, 0.2 is about 23 degrees. A bike
  // turned further is left alone.
  if (std::abs(rotation.y) >= 0.2f) return;
  // The speed factor is 0 up to 5 m/s and reaches 1 at 15 m/s. Changing one component breaks the
  // unit length, hence the normalize below.
  rotation.y = Lerp(rotation.y, 0,
                    _alignGrow * settings.align_intensity * Clamp01(0.1f * control->speed - 0.5f) *
                        Time::PhysicsStep);
  if (std::abs(rotation.y) < 0.0025f) rotation.y = 0;
  control->body->SetRotation(glm::normalize(rotation));
}

void CarSteer::SteerControl() {
  // A wrecked bike gets 0, so its front wheels straighten gradually.
  const float wantedAngle = control->health > 0.01f
                                ? Clamp(auto_steer_angle, -settings.steer_max, settings.steer_max)
                                : 0;
  // Faster bikes follow the wanted angle more quickly: with a step of 0.02 s, 40 m/s closes half
  // of the difference per step. Below 12 m/s the minimum of 0.15 applies.
  steer_angle =
      Lerp(steer_angle, wantedAngle, std::max(0.15f, control->speed * Time::PhysicsStep * 0.625f));
  control->wheels[2]->steerAngle = control->wheels[3]->steerAngle = steer_angle;
}

}  // namespace game
