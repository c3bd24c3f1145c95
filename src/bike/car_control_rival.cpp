// How a rival uses throttle and brakes: with care for the traffic, and never far from the player.
// All distances to the player are positive when the rival is behind.
#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "bike/upgrades.h"
#include "road/layers.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Lerp;
using engine::Time;
using engine::Vector3;

void CarControl::ActivateAI(int index, float skill, engine::Ref<CarControl> player) {
  _role = Role::Rival;
  _skill = skill;
  _player = player;
  constexpr float Habits[] = {0, -0.85f, 0.85f};  // m
  steer->habit = Habits[static_cast<size_t>(index) % std::size(Habits)];
  object.name = "Car_Rival_" + std::to_string(index);
  const float care = Clamp(skill, 0.25f, 5);
  _cautiousness = _cautiousnessNormal = _parameters->RaceOpponentCautiousness / care;
  _cautiousnessMax = _parameters->RaceOpponentCautiousnessMax / care;
}

/// 0 rolls, 1 throttles, 2 would like nitro too.
int CarControl::AIThrottle() const {
  // The faster, the shorter the gap it dares.
  const float gap = Clamp(_cautiousness / std::max(0.01f, speed * 0.02f), 0.5f, 2.5f) *
                    steer->safe_distance * steer->settings.safe_distance_opposite;
  if (steer->dist2nearest_l <= gap) return 0;
  const bool isFree = steer->dist2nearest_l > gap * _parameters->RaceNitroSafetyCoeff &&
                      steer->dist2nearest_r > steer->safe_distance;
  return isFree && _skill > _parameters->RaceNitroFromDifficulty && !steer->IsKeepLine() ? 2 : 1;
}

float CarControl::AutoThrottle() {
  const float free = std::sqrt(Clamp01((steer->dist2nearest_r - steer->safe_distance) * 0.1f));
  _engineBrakeDrag = Lerp(0.33f, 0.15f, free);
  constexpr float FollowingIntensity = 0.05f;
  if (steer->follow_zone && brake < 0.1f) {
    const float ahead = _traffic->IsWrongWay() ? 0 : _traffic->TrafficSpeed();
    body->velocity.z = Lerp(body->velocity.z, ahead, FollowingIntensity);
  }
  if (steer->IsKeepLine()) return 0.01f;
  return Lerp(0.01f, settings.PowerMul * upgrades->engine_power_mul, free);
}

void CarControl::AutoBrake() {
  constexpr float SpeedBelowTraffic = -5;  // m/s
  const float wanted = steer->safe_distance *
                       (IsPlayer() ? _parameters->RightSafeDistanceCoefficient * 2 : _cautiousness);
  const float ahead = _traffic->HandOfTraffic() > 0 ? steer->dist2nearest_l : steer->dist2nearest_r;
  const bool isClose = wanted > ahead && speed > _traffic->TrafficSpeed() + SpeedBelowTraffic;
  const bool meetsCars =
      _traffic->IsWrongWay() && wanted * _parameters->WrongwaySafeDistanceCoeff > ahead;
  if (!accelerate && (isClose || meetsCars))
    brake = 1;
  else if (brake != 2)
    brake = 0;
  if (force_no_brakes || body->Position().x < 0) brake = 0;
}

void CarControl::NPCFakeSlowdown(float behindPlayer) {
  if (steer->IsKeepLine()) return;
  const float lead = -_parameters->RaceOpponentLerpRange * behindPlayer / _skill;
  _cautiousness = std::max(_parameters->RaceOpponentCautiousnessMin,
                           Lerp(_cautiousnessNormal, _cautiousnessMax, lead));
  _boostToPlayer = Lerp(_skill, std::min(1.f, _parameters->RaceOpponentMinBoost), lead);
  if (behindPlayer < _parameters->RaceOpponentMaxDistance)
    _boostToPlayer = _parameters->RaceOpponentBoostAtMaxDistance;
}

/// Whoever runs into a car at speed would come down on the player from high above.
void CarControl::StayLow() {
  constexpr float MostUpward = 6;  // m/s; hills need less
  body->velocity.y = std::min(body->velocity.y, MostUpward);
}

void CarControl::NPCFakeCatchUp(float behindPlayer) {
  StayLow();
  RivalCatchUp(behindPlayer);
  constexpr float OutOfTheWay = 10;  // m behind: nobody bumps into it any more
  SetLayer(behindPlayer > OutOfTheWay ? Layer::DamageToPlayer : Layer::Vehicle);
}

void CarControl::RivalCatchUp(float behindPlayer) {
  constexpr float PullSpeed = 10;  // m/s
  _boostToPlayer =
      Lerp(_boostToPlayer, _parameters->RaceOpponentCatchupBoost, behindPlayer * 0.05f);
  if (health > 0) {
    const float farthest = _parameters->RaceOpponentCatchupDistance +
                           25 * std::sin(0.5f * static_cast<float>(Time::Now()));
    if (behindPlayer > farthest) {
      // Only ahead: pulled to the side he would slide, and that costs him his power.
      const Vector3 own = body->Position();
      const Vector3 goal(own.x, own.y, _player->body->Position().z - farthest + 1);
      body->SetPosition(engine::MoveTowards(own, goal, PullSpeed * Time::PhysicsStep));
      body->angularVelocity = engine::Zero;
    }
    if (behindPlayer > 1.5f * farthest) {
      _cautiousness = 0.05f;
      _boostToPlayer = _parameters->RaceOpponentCatchupHardBoost;
    }
  }
  // Side by side they ride alike, unless the player has lit his nitro.
  if (behindPlayer <= 0 && speed <= _player->speed) return;
  const float nearness = Lerp(1, 0, std::abs(behindPlayer) * 0.02f);
  const float pull = _player->HasNitroBoosting() ? 0 : nearness * nearness;
  body->velocity.z = Lerp(body->velocity.z, _player->speed, pull * Time::PhysicsStep);
}

}  // namespace game
