#include "rivals/rival_slow_downer.h"

#include "bike/mind.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"

namespace game {

using engine::Clamp, engine::Clamp01, engine::Lerp;
using engine::random;
using engine::Time;

void RivalSlowDowner::OnStart() {
  const auto& rules = _staticData->Balance().Gameplay.SlowDowner;
  const float mastery = Clamp01((rival->mind->Skill() - 1) / (rules.SkillForIntensityZero - 1));
  _intensity = rules.IntensityForSkillOne * (1 - mastery);
  ChangeLiftOff();
}

engine::Routine RivalSlowDowner::ChangeLiftOff() {
  // A rival slows down when its lead over the player reaches a random distance. Every second, this
  // distance gets a new value from `Least` to `Most`, m.
  constexpr float Least = -5, Most = 1;
  while (true) {
    co_await engine::Seconds(1);
    _liftOffDistance = random::Range(Least, Most);
  }
}

void RivalSlowDowner::OnPhysicsStep() {
  // Does nothing while the player or the rival is slower than this, m/s.
  constexpr float MinSpeed = 25;
  // The rival begins to slow down when its lead is this many metres below `_liftOffDistance`.
  constexpr float EarlyDistance = 3;
  // The rival gets at most this many m/s slower than the player.
  constexpr float MostSlower = 10;
  if (!_player) return;
  float& speed = rival->body->velocity.z;
  const float playerSpeed = _player->body->velocity.z;
  const float lead = rival->body->Position().z - _player->body->Position().z;
  if (playerSpeed <= MinSpeed || speed <= MinSpeed || lead <= _liftOffDistance - EarlyDistance)
    return;
  const float target = speed - Clamp((lead + _intensity) / 2, 0, 8);
  if (playerSpeed - target > MostSlower) return;
  speed = Lerp(speed, target, std::min(1.f, _intensity * Time::PhysicsStep));
}

}  // namespace game
