#include "bike/speed_booster.h"

#include "bike/car_control.h"

namespace game {

using engine::Time;

void OvertakeBooster::OnStart() {
  registrar->Overtake.Add(this, &OvertakeBooster::Boost);
}

engine::Routine OvertakeBooster::SmoothBoost() {
  constexpr float Length = 0.18f;  // s
  engine::RigidBody& body = *control->body;
  const float fade = engine::Clamp01(1 - (control->speed - control->MaxSpeed) / fadesWithin);
  const float impulse = body.mass * speedPercentPerOvertake * fade;
  for (float time = Time::PhysicsStep; time < Length; time += Time::PhysicsStep) {
    body.AddRelativeForce(
        engine::Forward * (impulse * std::sin(time / Length) * Time::PhysicsStep / Length),
        engine::ForceMode::Impulse);
    co_await engine::NextPhysicsStep();
  }
}

void SpeedBooster::OnTriggerEnter(engine::Collider& other) {
  if (other.object.Get<CarControl>()) Acceleration(other.object.Get<engine::RigidBody>());
}

engine::Routine SpeedBooster::Acceleration(engine::Ref<engine::RigidBody> body) {
  constexpr float Tick = 0.05f;  // s
  for (int left = static_cast<int>(std::lround(duration / Tick)); left > 0 && body; --left) {
    body->velocity.z = engine::Lerp(body->velocity.z, targetSpeed, intensity);
    co_await engine::Seconds(Tick);
  }
}

}  // namespace game
