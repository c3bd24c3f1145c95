#include "traffic/road_works.h"

#include "road/layers.h"

namespace game {

using engine::Vector3;
using engine::random::Range;

void RoadWorks::OnUpdate() {
  constexpr float Period = 0.9f, Lit = 0.55f;  // s
  const float strength = std::fmod(engine::Time::Now(), double{Period}) < Lit ? 0.45f : 0.05f;
  const engine::Color amber = engine::Color::Hex(0xFFB04A);
  for (const auto slot : {engine::PaintSlot::LeftIndicator, engine::PaintSlot::RightIndicator})
    lamps->Set(slot, amber, strength);
}

/// It takes most of the speed of whoever hits it, and he feels nothing.
void TrafficCone::OnTriggerEnter(engine::Collider& other) {
  if (!body->isKinematic || !other.Body()) return;
  constexpr float Share = 0.8f;
  const Vector3 speed = other.Body()->velocity;
  const float aside = engine::Sign(transform.Position().x - other.Body()->Position().x);
  trigger->isTrigger = false;
  object.layer = Layer::HitProps;
  body->isKinematic = false;
  body->useGravity = true;
  body->velocity = speed * Share + Vector3(aside * Range(2.f, 6.f), Range(3.f, 7.f), 0);
  body->angularVelocity = Vector3(Range(5.f, 15.f), Range(-5.f, 5.f), Range(-10.f, 10.f));
}

}  // namespace game
