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
