/*
 * Speeds bikes up in two ways: a short forward push after an overtake, spread over physics steps,
 * and a stepwise rise of the velocity along the road after a bike enters a booster's trigger.
 */
#include "bike/speed_booster.h"

#include "bike/car_control.h"
#include "road/booster_lane.h"

namespace game {

using engine::Time;

void OvertakeBooster::OnStart() {
  registrar->Overtake.Add(this, &OvertakeBooster::Boost);
}

engine::Routine OvertakeBooster::SmoothBoost() {
  constexpr float PushTime = 0.18f;  // s
  engine::RigidBody& body = *control->body;
  // Full push up to MaxSpeed, then less: if fadesWithin is 10, a bike 4 above the limit gets 0.6
  // of it, and one 10 above gets none.
  const float fade = engine::Clamp01(1 - (control->speed - control->MaxSpeed) / fadesWithin);
  const float impulse = body.mass * speedPercentPerOvertake * fade;
  for (float time = Time::PhysicsStep; time < PushTime; time += Time::PhysicsStep) {
    body.AddRelativeForce(
        engine::Forward * (impulse * std::sin(time / PushTime) * Time::PhysicsStep / PushTime),
        engine::ForceMode::Impulse);
    co_await engine::NextPhysicsStep();
  }
}

void SpeedBooster::OnTriggerEnter(engine::Collider& other) {
  const auto bike = other.object.Get<CarControl>();
  if (bike && !bike->IsDead()) Acceleration(bike);
}

engine::Routine SpeedBooster::Acceleration(engine::Ref<CarControl> bike) {
  constexpr double Tick = 0.05;  // seconds between two increases of the bike's speed
  const float wantedSpeed = lane ? lane->plan.Speed : targetSpeed;
  bike->EnterSpeedZone(duration);
  engine::Rhythm ticks(Tick);
  // Rounded, because a quotient just below a whole number would lose a tick when cast. A duration
  // of 2 s gives 40 ticks.
  for (int left = static_cast<int>(std::lround(duration / Tick)); left > 0; --left) {
    if (!bike || bike->IsDead()) co_return;  // otherwise a crashed bike would slide too far
    float& speed = bike->body->velocity.z;
    // The maximum keeps a faster bike from being slowed. With intensity 0.1 and a wanted speed of
    // 40, 20 becomes 22, then 23.8.
    speed = std::max(speed, engine::Lerp(speed, wantedSpeed, intensity));
    co_await ticks.Next();
  }
}

}  // namespace game
