#include "rivals/rival_mind.h"

#include "bike/car_steer.h"
#include "bike/gap_finder.h"
#include "bike/odometer.h"
#include "data/level_description_service.h"
#include "race/race.h"
#include "road/layers.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Time;
using engine::Vector3;

namespace {
// A rival more than this many metres behind the player counts as far away.
constexpr float FarBehindDistance = 18;
}  // namespace

void RivalMind::Constructor(legacy::FirebaseParameters& parameters, RoadTrafficService& traffic,
                            LevelDescriptionService& levels, Race& race) {
  _parameters = &parameters;
  _traffic = &traffic;
  _levels = &levels;
  _race = &race;
}

void RivalMind::Initialize(int index, float skill, engine::Ref<CarControl> player) {
  _skill = skill;
  _player = player;
  // Where a rival rides in the lane, in metres from the lane's middle. Each rival has one of these
  // habits.
  constexpr float Habits[] = {0, -0.85f, 0.85f};
  habit = Habits[static_cast<size_t>(index) % std::size(Habits)];
  object.name = "Car_Rival_" + std::to_string(index);
  const float care = Clamp(skill, 0.25f, 5);
  _cautiousness = _cautiousnessNormal = _parameters->RaceOpponentCautiousness / care;
  _cautiousnessMax = _parameters->RaceOpponentCautiousnessMax / care;
}

/// A good start of the player takes courage from the rivals for the whole race. Otherwise they
/// would soon have made up for it.
float RivalMind::PresentSkill() const {
  constexpr float AfterExcellentStart = 0.8f, AfterGoodStart = 0.9f;
  switch (_race->start) {
    case ZoneType::ExcellentZone:
      return _skill * AfterExcellentStart;
    case ZoneType::GoodZone:
      return _skill * AfterGoodStart;
    case ZoneType::Empty:
      break;
  }
  return _skill;
}

// --- throttle

/// Returns the smallest gap in the oncoming traffic that the rival uses for overtaking, m. The
/// faster the rival, the smaller the gap.
float RivalMind::DaredGap() const {
  return Clamp(_cautiousness / std::max(0.01f, control->speed * 0.02f), 0.5f, 2.5f) *
         steer->safe_distance * steer->settings.safe_distance_opposite;
}

float RivalMind::Throttle() {
  return steer->dist2nearest_l > DaredGap() || steer->IsKeepLine() ? 1 : 0;
}

bool RivalMind::HasRoomForNitro() const {
  return steer->dist2nearest_l > DaredGap() * _parameters->RaceNitroSafetyCoeff &&
         steer->dist2nearest_r > steer->safe_distance;
}

void RivalMind::BeforeDrive() {
  // Without this limit, a rival who hits a car could land on the player.
  constexpr float HighestUpwardSpeed = 6;  // m/s; enough for every hill
  control->StayLow(HighestUpwardSpeed);
  if (isFalling) return control->SetLayer(Layer::PassedObstacles);
  if (!_player || control->IsDead()) return;
  const float behindPlayer = _player->body->Position().z - control->body->Position().z;
  _timeSinceFar = behindPlayer > FarBehindDistance ? 0 : _timeSinceFar + Time::PhysicsStep;
  if (steer->IsKeepLine()) {
    _boostToPlayer = PresentSkill();  // at the start, nothing keeps the rival near the player
  } else {
    FakeSlowdown(behindPlayer);
    FakeCatchUp(behindPlayer);
  }
  constexpr float Deceleration = 50;  // how strongly a rival who is too fast slows down, m/s²
  if (const float most = MostSpeed(), pace = control->Pace(); pace > most)
    control->SetPace(std::max(most, pace - Deceleration * Time::PhysicsStep));
  // A rival more than this many metres behind the player passes through cars.
  constexpr float PassThroughDistance = 10;
  control->SetLayer(behindPlayer > PassThroughDistance ? Layer::DamageToPlayer : Layer::Vehicle);
}

bool RivalMind::IsLastStretch() const {
  const float passed = _player->Get<Odometr>()->Distance;
  return static_cast<float>(_levels->GetProgressOnLevel(_race->level, passed)) >=
         _parameters->RaceOpponentLevelEnd;
}

/// The rival's speed limit is lowest just after the rival has caught up with the player. Otherwise
/// the rival would attack at once.
float RivalMind::MostSpeed() const {
  constexpr float NoLimit = 1000;  // m/s
  // How much faster than the player a rival may ride, m/s:
  constexpr float ExtraOnArrival = 11;   // just after the rival has caught up
  constexpr float ExtraWhenBehind = 22;  // later, while the rival is still behind the player
  constexpr float ArrivalTime = 2;       // how long `ExtraOnArrival` applies, s
  // A rival more than this far ahead of the player may ride at any speed, m.
  constexpr float PassedDistance = 10;
  const float behind = _player->body->Position().z - control->body->Position().z;
  if (behind < -PassedDistance || _player->IsDead() || !IsLastStretch()) return NoLimit;
  if (_timeSinceFar < ArrivalTime) return _player->body->velocity.z + ExtraOnArrival;
  return behind > 0 ? _player->body->velocity.z + ExtraWhenBehind : NoLimit;
}

void RivalMind::FakeSlowdown(float behindPlayer) {
  const float lead = -_parameters->RaceOpponentLerpRange * behindPlayer / PresentSkill();
  _cautiousness = std::max(_parameters->RaceOpponentCautiousnessMin,
                           Lerp(_cautiousnessNormal, _cautiousnessMax, lead));
  _boostToPlayer = Lerp(PresentSkill(), std::min(1.f, _parameters->RaceOpponentMinBoost), lead);
  if (behindPlayer < _parameters->RaceOpponentMaxDistance)
    _boostToPlayer = _parameters->RaceOpponentBoostAtMaxDistance;
}

void RivalMind::FakeCatchUp(float behindPlayer) {
  _boostToPlayer =
      Lerp(_boostToPlayer, _parameters->RaceOpponentCatchupBoost, behindPlayer * 0.05f);
  if (control->health > 0) {
    const float farthest = _parameters->RaceOpponentCatchupDistance +
                           25 * std::sin(0.5f * static_cast<float>(Time::Now()));
    if (behindPlayer > farthest) {
      // Pulls the rival forward, in addition to its own speed. The farther behind, the stronger the
      // pull, because some players have much faster bikes.
      constexpr float UsualPull = 10, StrongestPull = 30;  // m/s
      const float tooFar = behindPlayer / farthest;
      const float pull = Clamp(MostSpeed() - control->Pace(), 0,
                               std::min(UsualPull * tooFar * tooFar, StrongestPull));
      control->PullForward(_player->body->Position().z - farthest + 1, pull);
    }
    if (behindPlayer > 1.5f * farthest) {
      _cautiousness = 0.05f;
      _boostToPlayer = _parameters->RaceOpponentCatchupHardBoost;
    }
  }
  // On the last stretch, a rival less than this many metres behind the player has less power.
  constexpr float LessPowerDistance = 10;
  if (behindPlayer > 0 && behindPlayer < LessPowerDistance && IsLastStretch())
    _boostToPlayer = _parameters->RaceOpponentLevelEndPower * PresentSkill();
  // Makes a rival near the player as fast as the player, unless the player uses nitro.
  if (behindPlayer <= 0 && control->speed <= _player->speed) return;
  const float nearness = Lerp(1, 0, std::abs(behindPlayer) * 0.02f);
  const float pull = _player->HasNitroBoosting() ? 0 : nearness * nearness;
  control->SetPace(Lerp(control->Pace(), _player->speed, pull * Time::PhysicsStep));
}

// --- place

/// Returns the x to which the rival steers. Near the player, the rival chooses its lane. Farther
/// away, it follows the recorded path.
float RivalMind::Place() {
  // Less than `LaneDistance` metres from the player, the rival ignores the path. From
  // `PathDistance` metres on, it follows the path exactly.
  constexpr float LaneDistance = 12, PathDistance = 32;
  if (steer->IsKeepLine()) return steer->KeptPosition();
  if (!line) return PlaceInLane();
  const float away =
      _player ? std::abs(_player->body->Position().z - control->body->Position().z) : PathDistance;
  return Lerp(PlaceInLane(), *line + steer->Swerve(),
              Clamp01((away - LaneDistance) / (PathDistance - LaneDistance)));
}

float RivalMind::PlaceInLane() const {
  constexpr float SecondsAhead = 1.5f;  // how far ahead along the road the rival looks
  const float ahead = transform.Position().z + control->speed * SecondsAhead;
  float x =
      _traffic->LineAt(ahead, steer->lane_target) + steer->lane_offset + habit + steer->Swerve();
  if (_player && steer->IsInPlayersLane()) {  // rides beside the player, not into the player
    const Vector3 own = transform.Position(), other = _player->transform.Position();
    x += Clamp01(1 - 0.05f * std::abs(other.z - own.z)) * engine::Sign(own.x - other.x);
  }
  return x;
}

float RivalMind::AvoidCars(float wanted) {
  return _gapX = GapFinder(*control, *_traffic).Find(wanted, _gapX, [this](float x) {
    return Crowding(x);
  });
}

float RivalMind::FreeTime(float x) const {
  return GapFinder(*control, *_traffic).FreeTime(x);
}

/// Returns how bad it is that other bikes are near `x`. 1 is as bad as reaching the next car one
/// second earlier.
float RivalMind::Crowding(float x) const {
  constexpr float Room = 1.2f;     // room that two bikes need side by side, m
  constexpr float Penalty = 0.7f;  // penalty if another bike rides exactly at `x`
  const float own = transform.Position().x;
  float crowding = 0;
  for (const float other : Neighbours) {
    // How far `x` is on the far side of the other bike, as seen from this rival, m. Below 0 if `x`
    // is on the near side.
    const float beyond = engine::Sign(own - other) * (other - x);
    crowding += Penalty * Clamp(1 + beyond / Room, 0, 1);
  }
  return crowding;
}

}  // namespace game
