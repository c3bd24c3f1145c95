#include "road/loose_things.h"

#include "engine/async/wait.h"
#include "race/race.h"
#include "road/layers.h"

namespace game {

using engine::random;
using engine::Vector3;

void NewCollisionTrigger::OnPhysicsStep() {
  constexpr float Near = 30;  // a prop's trigger gets longer only if the player is this close, m
  // The bike should touch the prop's trigger this many seconds before it hits the prop itself.
  constexpr float SecondsAhead = 1 / 15.f;
  constexpr float NoseLength = 1.2f;  // m from the middle of the bike to its front
  const auto& player = _race->player;
  if (_isResting || !player) return;
  const float distance = transform.Position().z - player->transform.Position().z;
  if (distance < 0 || distance > Near) return;
  if (const auto body = player->Get<engine::RigidBody>())
    LengthenBy(std::max(0.f, body->velocity.z * SecondsAhead - NoseLength));
}

void NewCollisionTrigger::LengthenBy(float ahead) {
  box->size.z = _length + ahead;
  box->center.z = -ahead / 2;
}

void NewCollisionTrigger::Rest() {
  _isResting = true;
  LengthenBy(0);
}

void NewCollisionObstacle::OnCreated() {
  object.Add<NewCollisionTrigger>().box = trigger;
}

void NewCollisionObstacle::OnTriggerEnter(engine::Collider& other) {
  if (!body->isKinematic || !other.Body()) return;
  const Vector3 speed = other.Body()->velocity;
  other.Body()->velocity *= config.speedKept;
  const float side = engine::Sign(transform.Position().x - other.Body()->Position().x);
  Get<NewCollisionTrigger>()->Rest();
  trigger->isTrigger = false;
  object.layer = Layer::HitProps;
  body->isKinematic = false;
  body->useGravity = true;
  body->drag = config.drag;
  body->velocity =
      speed * config.push + Vector3(side * random::Range(config.aside[0], config.aside[1]),
                                    random::Range(config.up[0], config.up[1]), 0);
  const auto spin = [this] { return random::Range(-config.spin, config.spin); };
  body->angularVelocity = {spin(), spin(), spin()};
  Vanish();
}

engine::Routine NewCollisionObstacle::Vanish() {
  co_await engine::Seconds(config.lifeTime);
  object.SetActive(false);
}

}  // namespace game
