#include "classic/widgets/gem_particle.h"

#include <algorithm>
#include <cmath>

#include "classic/widgets/flying_gem.h"
#include "sound/ui_sound.h"

namespace classic {

using engine::looks;
using engine::Vector2;

void GemParticle::StartGem(Vector2 from, int amount, int count) {
  constexpr float Pause = 0.005f;  // time between the starts of two gems, s
  constexpr float Side = 75;       // size of a gem, units
  _amount = amount;
  _step = engine::RoundToInt(static_cast<float>(amount) / static_cast<float>(count));
  _waiting += count;
  float wait = 0;
  for (int i = 0; i < count; ++i) {
    Gem gem;
    gem.position = ToLocal(from);
    gem.wait = wait += Pause * static_cast<float>(i);
    gem.turn = looks::Range(0.f, 360.f);
    const float angle = gem.turn * engine::DegreesToRadians;
    gem.direction = {-std::sin(angle), std::cos(angle)};
    gem.spring = looks::Range(20.f, 40.f);
    gem.pull = looks::Range(0.9f, 1.5f);
    gem.side = Side * looks::Range(1.15f, 1.5f);
    _gems.push_back(gem);
  }
  if (counter) counter->SetScreenPosition(from);
  ShowCounter();
}

void GemParticle::OnDisabled() {
  _gems.clear();
  _flash = 0;
  _waiting = 0;
  if (counter) counter->alpha = 0;
}

void GemParticle::ShowCounter() {
  if (!counter) return;
  counter->alpha = _waiting > 0 ? 1 : 0;
  counter->text = std::to_string(std::max(_amount, 0));
}

void GemParticle::Leave(Gem& gem) {
  gem.hasLeft = true;
  _sound->FastCoin(4);
  _amount -= _step;
  --_waiting;
  ShowCounter();
}

void GemParticle::Move(Gem& gem, float seconds) const {
  if (gem.spring > 0 || gem.alpha < 1) {
    constexpr float JumpSpeed = 50;  // speed at which gems jump out if `spring` is 1, units/s
    constexpr float Brake = 40;      // how fast the force of the jump (`spring`) falls to 0, 1/s
    gem.spring = std::max(gem.spring - Brake * seconds, 0.f);
    gem.position += gem.direction * (gem.spring * JumpSpeed * seconds);
    gem.alpha = std::min(gem.alpha + 5 * seconds, 1.f);
  }
  constexpr float Pull = 4000;  // how hard a gem is pulled to its target, units/s²
  gem.pullSpeed += gem.pull * Pull * seconds;
  gem.turn -= gem.turn * engine::Clamp01(seconds);
  const float distance = std::hypot(gem.position.x, gem.position.y);
  const float way = gem.pullSpeed * seconds;
  gem.position *= distance > way ? 1 - way / distance : 0;
}

void GemParticle::Refresh(float realSeconds) {
  _flash = std::max(_flash - 4 * realSeconds, 0.f);
  for (Gem& gem : _gems) {
    gem.wait -= realSeconds;
    if (gem.wait > 0) continue;
    if (!gem.hasLeft) Leave(gem);
    Move(gem, realSeconds);
  }
  constexpr float ArrivalDistance = 30;  // a gem this close to the target has arrived, units
  const size_t before = _gems.size();
  std::erase_if(_gems, [](const Gem& gem) {
    return gem.hasLeft && std::hypot(gem.position.x, gem.position.y) < ArrivalDistance;
  });
  if (_gems.size() == before) return;
  _sound->FastCoin(5);
  _flash = 1;
}

/// Draws the gems. They shrink near the target.
void GemParticle::Paint(engine::Brush& brush) const {
  constexpr float ShrinkDistance = 300;  // gems start to shrink this far from the target, units
  for (const Gem& gem : _gems) {
    if (!gem.hasLeft) continue;
    const float size = std::min(std::hypot(gem.position.x, gem.position.y) / ShrinkDistance, 1.f);
    DrawFlyingGem(brush, gem.position, gem.turn, gem.side * (0.4f + 0.6f * size),
                  std::min(gem.alpha, 0.3f + size));
  }
  if (_flash <= 0) return;
  const float side = Width() * (1.2f + _flash);
  brush.Draw(game::Icon::Star, {-side / 2, -side / 2, side, side},
             engine::Color{}.WithAlpha(0.7f * _flash), 1);
}

}  // namespace classic
