#include "ui/fly_currency_particle.h"

#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "engine/animation/curve.h"

namespace game {

using engine::looks;
using engine::Time;
using engine::Vector2;

void FlyCurrencyParticleGenerator::GenerateParticle(int count) {
  for (; count > 0; --count) {
    Particle& particle = Take();
    particle.image->object.SetActive(true);
    particle.image->object.MakeLast();
    particle.image->SetScreenPosition(source->ScreenPosition());
    particle.way = glm::length(target->ScreenPosition() - source->ScreenPosition());
    particle.speed = looks::Range(speed.x, speed.y);
    particle.scale = particle.image->scale = looks::Range(scale.x, scale.y);
    particle.side = looks::Range(0, 2) ? 1 : -1;
  }
}

/// Returns an icon that is not in use, or creates one.
FlyCurrencyParticleGenerator::Particle& FlyCurrencyParticleGenerator::Take() {
  for (Particle& particle : _particles)
    if (!particle.image->object.IsActiveItself()) return particle;
  const auto sprite = engine::Sprite::Named(_staticData->ForCurrencySprite(currency).Sprite);
  return _particles.emplace_back(Particle{.image = sky->Draw(sprite, {0, 0, size, size})});
}

bool FlyCurrencyParticleGenerator::IsFlying() const {
  return std::ranges::any_of(_particles, [](const Particle& particle) {
    return particle.image && particle.image->object.IsActive();
  });
}

void FlyCurrencyParticleGenerator::OnLateUpdate() {
  // Uses an index instead of iterators, because listeners of Arrived may add icons to the list.
  for (size_t i = 0; i < _particles.size(); ++i)
    if (_particles[i].image->object.IsActiveItself()) Fly(_particles[i]);
}

void FlyCurrencyParticleGenerator::Fly(Particle& particle) {
  static const engine::Curve Swing{{0, 0}, {0.35f, 1}, {0.85f, 0}, {1, 0}};
  static const engine::Curve SpeedGain{{0, 0}, {1, 1.6f}};
  static const engine::Curve Size{{0, 0.5f}, {0.25f, 1.5f}, {1, 1}};
  constexpr float Near = 5;  // an icon has arrived when it is this close to the target, units
  constexpr float SwingPower = 0.5f;
  const Vector2 to = target->ScreenPosition();
  Vector2 at = particle.image->ScreenPosition();
  const float left = glm::length(to - at);
  if (left <= Near) {
    particle.image->object.SetActive(false);
    Arrived();
    return;
  }
  const float share = engine::Clamp01(1 - left / particle.way);
  const float step = particle.speed * Time::RealDelta();
  at += (to - at) * std::min((SpeedGain.Evaluate(share) + 1) * step / left, 1.f);
  at.x += Swing.Evaluate(share) * step * SwingPower * particle.side;
  particle.image->SetScreenPosition(at);
  particle.image->scale = particle.scale * Size.Evaluate(share);
}

/// Hides all icons. Otherwise icons that were still flying would appear again, motionless, when
/// this object is switched on again.
void FlyCurrencyParticleGenerator::OnDisabled() {
  for (Particle& particle : _particles)
    if (particle.image) particle.image->object.SetActive(false);
}

}  // namespace game
