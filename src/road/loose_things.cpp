#include "road/loose_things.h"

#include "engine/async/wait.h"
#include "road/layers.h"

namespace game {

using engine::Vector3;
using engine::random::Range;

void NewCollisionObstacle::OnTriggerEnter(engine::Collider& other) {
  if (!body->isKinematic || !other.Body()) return;
  const Vector3 speed = other.Body()->velocity;
  other.Body()->velocity *= config.speedKept;
  const float side = engine::Sign(transform.Position().x - other.Body()->Position().x);
  trigger->isTrigger = false;
  object.layer = Layer::HitProps;
  body->isKinematic = false;
  body->useGravity = true;
  body->velocity = speed * config.push + Vector3(side * Range(config.aside[0], config.aside[1]),
                                                 Range(config.up[0], config.up[1]), 0);
  const auto spin = [this] { return Range(-config.spin, config.spin); };
  body->angularVelocity = {spin(), spin(), spin()};
  Vanish();
}

engine::Routine NewCollisionObstacle::Vanish() {
  co_await engine::Seconds(config.lifeTime);
  object.SetActive(false);
}

}  // namespace game
