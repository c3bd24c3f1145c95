#include "classic/police/police_mind.h"

#include "bike/car_steer.h"
#include "bike/gap_finder.h"
#include "bike/nitro.h"
#include "classic/gates/run_clock.h"
#include "classic/levels/played_level.h"
#include "classic/police/police.h"
#include "race/race.h"
#include "road/lanes.h"
#include "road/layers.h"
#include "road/level_road_service.h"
#include "traffic/car_enemy_triggers.h"

namespace classic {

using engine::Time;
using engine::Vector3;

namespace {

constexpr int AllLanes = 4;
// A waiting bike that faces forward is turned this far toward the road, degrees.
constexpr float LookAheadAngle = 20;

/// Returns a value that swings between 0 and 1 over time. `frequency` is in rad/s.
float Wave(float frequency) {
  return 0.5f + 0.5f * std::sin(static_cast<float>(Time::Now()) * frequency);
}

/// Returns `z`, or the end of the parking area if cars park at `z`.
float PassParkedCars(engine::World& world, float z) {
  if (const auto areas = world.Find<game::CarEnemyTriggers>())
    for (const game::CarEnemyTrigger& area : areas->Triggers) {
      const float end = area.At + game::CarEnemyTrigger::PlaceLength;
      if (z > area.ClosedFrom() && z < end) z = end;
    }
  return z;
}

}  // namespace

void PoliceMind::Constructor(game::legacy::FirebaseParameters& parameters,
                             game::RoadTrafficService& traffic, game::LevelRoadService& road,
                             game::Race& race, PlayedLevel& played, RunClock& clock) {
  _parameters = &parameters;
  _traffic = &traffic;
  _road = &road;
  _race = &race;
  _played = &played;
  _clock = &clock;
}

/// Puts the bike beside the road. The first rider looks ahead. The other riders look back at the
/// player, except on a highway.
void PoliceMind::WaitAhead(float metres) {
  // x of a bike that waits at the right or left edge of the road, inside the crash barriers, m.
  constexpr float Right = 5, Left = -13;
  constexpr float LookBackAngle = 140;  // direction of a bike that faces the player, degrees
  Vector3 place = police->player->transform.Position() + engine::Forward * metres;
  place.z = PassParkedCars(world, place.z);
  place = {IsOnLeft() ? Left : Right, _road->ClosestPointOnRoad(place).y, place.z};
  const bool looksAhead =
      police->aiIndex == 0 || _played->CurrentJob.Type == game::LevelType::Highway;
  const float turn = looksAhead ? LookAheadAngle : LookBackAngle;
  control->body->Teleport({place, engine::FromEuler(0, IsOnLeft() ? turn : -turn, 0)});
  control->SetLayer(game::Layer::PassedObstacles);
  _state = State::Waits;
  _joins = true;
}

/// Puts the police behind a player who rides on after a fall.
void PoliceMind::OnStart() {
  _race->Revived.Add(this, [this](engine::Ref<engine::SceneObject> bike) {
    constexpr float FirstRiderDistance = 14;  // distance between the player and the first rider, m
    if (bike != _race->player || !Chases() || control->IsDead()) return;
    PutBehind(FirstRiderDistance + fartherEach * static_cast<float>(police->aiIndex));
  });
}

engine::Ref<game::CarControl> PoliceMind::PlayerBike() const {
  return police->player;
}

float PoliceMind::BehindPlayer() const {
  return police->player->body->Position().z - control->body->Position().z;
}

bool PoliceMind::IsOnLeft() const {
  return police->aiIndex % 2 == 0;
}

void PoliceMind::LeavePlayer() {
  constexpr float BrakingTime = 10;  // the police bike brakes for this time after the chase, s
  _state = State::Leaves;
  police->ForceBraking(BrakingTime);
  // After a run, this lets the bike roll past. It could stop between the camera and the winner.
  SetBrakes(false);
  police->ScareSignal();
  _end = GoAway();
}

engine::Routine PoliceMind::GoAway() {
  constexpr double DisappearDelay = 5;  // the police bike disappears this long after the chase, s
  co_await engine::Seconds(DisappearDelay);
  control->object.Destroy();
}

// --- each physics step

void PoliceMind::BeforeDrive() {
  if (!police->player) return;
  const float behind = BehindPlayer();
  if (Waits()) return Wait();
  if (control->IsDead()) return;
  Govern(behind);
  if (Chases()) KeepNear(behind);
  // Cars no longer hit a police bike that is this far behind the player, m.
  constexpr float HarmlessDistance = 10;
  control->SetLayer(IsBesideRoad()              ? game::Layer::PassedObstacles
                    : behind > HarmlessDistance ? game::Layer::DamageToPlayer
                                                : game::Layer::Vehicle);
}

/// True while the bike comes in from the roadside. It can then pass the walls that keep other bikes
/// on the lanes.
bool PoliceMind::IsBesideRoad() const {
  const float x = transform.Position().x;
  return _joins &&
         (x < game::LeftSteerBorder(_played->CurrentJob.LineCount) || x > game::RightSteerBorder);
}

/// Waits until the player is near, then starts the chase. The second and later riders start a
/// little earlier. Riders on the left also start earlier, because they have farther to ride.
void PoliceMind::Wait() {
  // Police riders on the left start when the player is this much farther away, m.
  constexpr float LeftHeadStart = 50;
  control->body->velocity = control->body->angularVelocity = engine::Zero;
  _pulls = false;
  const float headStart =
      (IsOnLeft() ? LeftHeadStart : 0) +
      _parameters->PoliceActivateDistanceNext * static_cast<float>(std::min(1, police->aiIndex));
  const float left =
      _parameters->PoliceLevelProperty.police_startup_dist_to_player - headStart - BehindPlayer();
  // The police rider turns to the road when the player has this many metres left until the chase
  // starts.
  constexpr float TurningDistance = 90;
  if (left < TurningDistance) TurnAbout();
  if (left > 0) return;
  if (!IsOnLeft() && !IsRoadFree() && BehindPlayer() < farthest) return;
  _state = State::Chases;
  police->TakeOff();
}

void PoliceMind::TurnAbout() {
  constexpr float Speed = 130;  // how fast the waiting police bike turns, degrees/s
  const float wanted = IsOnLeft() ? LookAheadAngle : -LookAheadAngle, now = transform.Euler().y;
  const float step = Speed * Time::PhysicsStep;
  const float turn = engine::Clamp(engine::DeltaAngle(now, wanted), -step, step);
  control->body->SetRotation(engine::FromEuler(0, now + turn, 0));
}

bool PoliceMind::IsRoadFree() const {
  // The road counts as free if no car is within this distance ahead of the police bike or behind
  // it, m.
  constexpr float FreeLength = 20;
  const Vector3 own = transform.Position();
  return std::ranges::none_of(_traffic->cars, [&](const game::CarOnRoad& car) {
    return std::abs(car.position.z - own.z) < FreeLength &&
           game::CarSteer::GetLaneIndex(car.position.x) == 0;
  });
}

/// Limits the police rider's speed. The rider may be a little faster than the player, and faster
/// still when far behind. With nitro the player can escape.
void PoliceMind::Govern(float behindPlayer) {
  const auto nitro = police->player->object.Get<game::Nitro>();
  const bool isLeftBehind = nitro && nitro->IsActive();
  if (!isLeftBehind) _pace = police->player->speed;
  const float speedFactor = isLeftBehind ? 1 : std::max(1.1f, behindPlayer * 0.02f + 1);
  const float speedLimit = speedFactor * std::min(_pace, police->player->speed) *
                           (police->PoliceBoost() + _parameters->PoliceMultiPowerVariety *
                                                        static_cast<float>(police->aiIndex));
  const float speed = control->speed;
  _pulls = Chases() && speed <= speedLimit && !police->HoldsBack() && !police->DisableThrottle() &&
           !police->Brakes();
  const bool isTooFast = speed > speedLimit * (police->isAdvanced ? 1.5f : 1.1f);
  SetBrakes(isTooFast || (!police->isAdvanced && police->HoldsBack() && behindPlayer > 0) ||
            police->ForcedBrakes() || police->Brakes());
}

/// Keeps a police rider close behind the player, even if the rider's bike is too slow. Only the
/// first two riders always stay behind. If one of the others is too slow, that rider is moved far
/// ahead of the player and waits there, unless the next gate is too near.
void PoliceMind::KeepNear(float behindPlayer) {
  const float ahead = _parameters->PoliceMultiTeleportDistance;
  constexpr float BeforeGate = 150;  // no police wait on this stretch before the next gate, m
  constexpr int FirstToReturn = 2;   // index of the first rider who may be moved ahead
  if (police->aiIndex >= FirstToReturn && behindPlayer > _parameters->PoliceTeleportIfBehind &&
      _clock->distance_to_goal > ahead + BeforeGate)
    return WaitAhead(ahead);
  const float longestGap = farthest + fartherEach * static_cast<float>(police->aiIndex);
  if (behindPlayer <= longestGap) return;
  constexpr float LongestPull = 5;  // a slow police bike is pulled forward by up to this at once, m
  if (behindPlayer > longestGap + LongestPull) return PutBehind(longestGap);
  // Speed that covers `LongestPull` within one physics step, m/s.
  constexpr float PullSpeed = LongestPull / Time::PhysicsStep;
  control->PullForward(control->body->Position().z + (behindPlayer - longestGap), PullSpeed);
  control->SetPace(std::max(control->Pace(), police->player->speed));
}

void PoliceMind::PutBehind(float metres) {
  _joins = false;
  engine::RigidBody& body = *control->body;
  const Vector3 player = police->player->body->Position();
  const Vector3 place{game::CarSteer::LaneCentre(0), player.y, player.z - metres};
  body.Teleport({{place.x, _road->ClosestPointOnRoad(place).y, place.z}, engine::NoRotation});
  body.velocity = engine::Forward * police->player->speed;
  body.angularVelocity = engine::Zero;
}

float PoliceMind::Power() {
  if (!_pulls) return 0;
  return _settings.Power * police->PoliceBoost() *
         (_played->IsHeist() ? _parameters->HeistPolicePowerCoefficient : 1);
}

/// Returns how much distance the police rider keeps from cars ahead. 1 is the usual distance. Close
/// behind the player, the rider does not brake for cars at all.
float PoliceMind::SafeDistanceFactor() {
  return Chases() && BehindPlayer() < 20 ? 0 : 0.75f;
}

// --- position on the road

/// Returns the x that the police rider aims for. A rider behind the player takes the side with more
/// road, to push the player from there. A rider ahead takes the player's lane, to block it.
float PoliceMind::Place() {
  constexpr float PushDistance = 4;  // the rider can push when at most this far behind or ahead, m
  constexpr float BlockingDistance = 5;  // from this distance ahead, the rider blocks the way, m
  constexpr float SideGap = 2;    // distance that the rider keeps to the side of the player, m
  constexpr float PushDepth = 1;  // a push brings the rider up to this much closer, m
  if (!police->player || !Chases()) return transform.Position().x;
  const float behind = BehindPlayer(), x = police->player->transform.Position().x;
  if (behind < -BlockingDistance && !police->HoldsBack()) return x;
  const float side = (x > 0 ? -1.f : 1.f) * (police->aiIndex % 2 == 1 ? -1.f : 1.f);
  const float pushes = std::abs(behind) > PushDistance || police->HoldsBack() ? 0
                       : police->isAdvanced ? Wave(control->speed * 0.025f)
                                            : Wave(1.5f);
  return x + side * (SideGap - PushDepth * pushes);
}

/// Moves the police rider from the roadside onto the lanes. A rider from the left must cross
/// oncoming traffic, and may ride there until there is a gap.
void PoliceMind::Join(float wanted) {
  constexpr float LaneTolerance = 1.5f;  // the rider has joined when this close to the lane, m
  _joins = std::abs(transform.Position().x - wanted) > LaneTolerance;
  const auto lanes = static_cast<int>(_played->CurrentJob.LineCount);
  steer->lineCount = std::min(_joins && IsOnLeft() ? AllLanes : lanes, AllLanes);
}

/// Returns the x of a free path around the traffic.
float PoliceMind::AvoidCars(float wanted) {
  if (!Chases()) return wanted;
  if (_joins) Join(wanted);
  _wayThrough = game::GapFinder(*control, *_traffic).Find(wanted, _wayThrough);
  return _wayThrough + steer->Swerve();
}

}  // namespace classic
