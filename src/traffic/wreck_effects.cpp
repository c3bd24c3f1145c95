#include "traffic/wreck_effects.h"

#include "traffic/car_enemy.h"

namespace game {

void WreckEffects::OnCollisionEnter(const engine::Collision& collision) {
  constexpr float Breaks = 4000;  // N·s
  if (!car->IsKilled() || collision.contacts.empty()) return;
  if (engine::Length(collision.impulse) < Breaks) return Scrape(collision);
  constexpr float Apart = 8;  // m/s
  Aim(*glass, collision, Apart);
  glass->Stop();
  glass->Play();
  if (bonnet && !bonnet->object.IsActive()) ThrowBonnet(collision);
}

void WreckEffects::OnEnabled() {
  sparks->emits = false;
  if (bonnet) bonnet->object.SetActive(false);
}

/// It flies on with the car, and out of the way of whoever hit it: he is filmed.
void WreckEffects::ThrowBonnet(const engine::Collision& collision) {
  constexpr engine::Vector3 Apart{4, 6, 4};  // m/s faster than the car
  constexpr engine::Vector3 Spin{5, 2, 3};   // rad/s
  constexpr float Above = 0.15f;             // m
  const engine::Bounds& body = car->look->BodyBounds();
  const engine::Vector3 nose{0, body.Center().y + Above, body.max.z * 0.6f};
  const engine::Pose pose = car->body->GetPose();
  const float away = engine::Sign(pose.position.x - collision.contacts.front().position.x);
  paint->Set(engine::PaintSlot::Body, car->look->material.Get(engine::PaintSlot::Body));
  bonnet->object.SetActive(true);
  bonnet->Teleport({pose.PointToWorld(nose), pose.rotation});
  bonnet->velocity = car->body->velocity + Apart * engine::Vector3(away, 1, 1);
  bonnet->angularVelocity = Spin * away;
}

/// They fly along with the car, and away from each other at this speed.
void WreckEffects::Aim(engine::ParticleSystem& specks, const engine::Collision& collision,
                       float apart) const {
  constexpr float Up = 4;  // m/s
  const engine::Vector3 way = car->body->velocity + engine::Up * Up;
  const float speed = engine::Length(way);
  specks.transform.SetPose({collision.contacts.front().position, engine::LookRotation(way)});
  specks.look.speed = {0.6f * speed, speed};
  specks.look.spread = std::atan(apart / speed) * engine::RadiansToDegrees;
}

void WreckEffects::Scrape(const engine::Collision& collision) {
  constexpr float Slow = 10, Lasts = 0.06f, Apart = 4;  // m/s, s, m/s
  if (!car->IsKilled() || collision.contacts.empty()) return;
  if (engine::Length(car->body->velocity) < Slow) return;
  Aim(*sparks, collision, Apart);
  sparks->emits = true;
  _scrapingLeft = Lasts;
}

void WreckEffects::OnUpdate() {
  _scrapingLeft -= engine::Time::Delta();
  if (_scrapingLeft <= 0) sparks->emits = false;
}

}  // namespace game
