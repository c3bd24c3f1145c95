/*
 * Runs two effects on one list of gems: a burst that is thrown outwards and pulled down, and a
 * rain that falls faster and faster. StartGenerator only sets how many gems, or how much time,
 * there is to spend. Refresh spends it in waves, moves the gems and removes the faded ones, and
 * Paint draws what is left. Since `type` is read again at each step, it must not change while gems
 * are in flight.
 */
#include "classic/widgets/gems_generator.h"

#include <algorithm>
#include <cmath>

#include "classic/widgets/flying_gem.h"
#include "sound/ui_sound.h"

namespace classic {

using engine::looks;
using engine::Vector2;

namespace {

// Falling gems fade out below this height, units above the generator.
constexpr float FadeHeight = -900;
constexpr float FlashTime = 0.35f;  // how long a flash lasts, s

/// Returns the index of a random coin sound. `single` is the chance that it is the sound of a
/// single coin.
int CoinSound(float single) {
  return looks::Value() < single ? looks::Range(0, 3) : looks::Range(4, 6);
}

}  // namespace

void UIGemsGenerator::StartGenerator() {
  _untilNext = 0;
  if (type == GeneratorType::Explose) {
    _gemsLeft = size;
  } else {
    // Only the first wave is this dense, with 35 gems or more. Refresh then limits the minimum to
    // 20 and lowers it wave by wave down to 5, so the rain thins out.
    _leastGems = 35;
    _rainTime = rainTime;
  }
}

void UIGemsGenerator::OnDisabled() {
  _gems.clear();
  _flashes.clear();
  _gemsLeft = 0;
  _rainTime = 0;
}

UIGemsGenerator::Gem UIGemsGenerator::Burst() const {
  const engine::Box box = LocalBox();
  const Vector2 way{looks::Range(-1.f, 1.f), looks::Range(-1.f, 1.f)};
  const Vector2 up{0, looks::Value() * 0.5f + 0.25f};
  const float big = float(looks::Range(10, 31)) * 0.1f + 0.5f;
  Gem gem;
  gem.position = {looks::Range(box.x, box.x + box.width), looks::Range(box.y, box.y + box.height)};
  // Dividing by the length of `aim` leaves only its direction, so the speed is at least 5 * 75 +
  // 750 = 1125 units/s. The lower limit of 0.01 prevents a division by zero when `way` and `up`
  // cancel out.
  const Vector2 aim = way + up;
  gem.speed =
      aim * (float(looks::Range(5, 21) * 75 + 750) / std::max(std::hypot(aim.x, aim.y), 0.01f));
  gem.haste = float(looks::Range(5, 30)) * 0.1f + 0.3f;
  // Gems that fly towards the camera grow the most.
  gem.growth = (1 - std::hypot(way.x, way.y)) * 0.5f;
  gem.spin = (looks::Value() * 60 + (big / 3 + 0.25f) * 120) * (gem.speed.x < 0 ? 1.f : -1.f);
  gem.side = gem.firstSide = big * 80;
  gem.lifeTime = std::max(looks::Value() * 3, 0.3f);
  return gem;
}

UIGemsGenerator::Gem UIGemsGenerator::Drop() const {
  const float big = float(looks::Range(10, 31)) * 0.1f + 0.5f;
  Gem gem;
  gem.position = {float(looks::Range(-100, 101) * 14), float(looks::Range(0, 21) * 25)};
  gem.fall = big * 0.5f * float(looks::Range(5, 21) * 10) + 300;
  gem.spin = (looks::Value() * 60 + (big / 3 + 0.25f) * 120) * (looks::Value() > 0.5f ? 1.f : -1.f);
  gem.side = big * 75;
  gem.lifeTime = float(looks::Range(0, 21) * 40 + 600);
  gem.hasFlash = looks::Value() > 0.5f;
  return gem;
}

void UIGemsGenerator::Send(int count) {
  for (int i = 0; i < count; ++i) {
    const bool isBurst = type == GeneratorType::Explose;
    _gems.push_back(isBurst ? Burst() : Drop());
    _gems.back().turn = float(looks::Range(-360, 360));
    _sound->FastCoin(CoinSound(isBurst ? 0.3f : 0));
  }
}

void UIGemsGenerator::Move(Gem& gem, float seconds) const {
  gem.turn += gem.spin * (type == GeneratorType::Explose ? gem.haste : 1) * seconds;
  if (type == GeneratorType::Explose) {
    constexpr float Gravity = 3500;  // units/s²
    constexpr float Largest = 3;     // a gem grows up to this many times its first size
    gem.fall += Gravity * seconds;
    gem.haste = engine::Lerp(gem.haste, 1, engine::Clamp01(5 * seconds));
    // `growth` is negative if `way` was longer than 1: (1, 1) gives about -0.2. Clamp01 turns that
    // into 0, so such a gem keeps its width.
    gem.side =
        engine::Lerp(gem.side, gem.firstSide * Largest, engine::Clamp01(gem.growth * seconds));
    gem.position += gem.speed * (gem.haste * seconds);
    gem.position.y -= gem.fall * seconds;
    gem.life += seconds;
    // Stays above 1 for the first half of the life, and Paint limits it to 1. With a lifeTime of 2
    // s, the gem is opaque until 1 s and gone at 2 s.
    gem.alpha = 2 * (1 - gem.life / gem.lifeTime);
  } else {
    gem.haste = engine::Lerp(gem.haste, 10, engine::Clamp01(0.5f * seconds));
    gem.position.y -= gem.haste * gem.fall * seconds;
    // With a lifeTime of 600, a gem at -1200 has an alpha of 1 - 300 / 600 = 0.5, and at -1500 it
    // is gone.
    gem.alpha = gem.position.y > FadeHeight ? 1 : 1 - (FadeHeight - gem.position.y) / gem.lifeTime;
  }
}

void UIGemsGenerator::Refresh(float realSeconds) {
  _untilNext -= realSeconds;
  _rainTime -= realSeconds;
  if (_untilNext <= 0 && _gemsLeft > 0) {
    const int count = std::min(looks::Range(10, 21), _gemsLeft);
    _gemsLeft -= count;
    Send(count);
    _untilNext = engine::Clamp(looks::Value() * 0.1f, 0.05f, 0.1f);
  } else if (_untilNext <= 0 && _rainTime > 0) {
    const int count = looks::Range(_leastGems, 2 * _leastGems);
    Send(count);
    // A wave of 20 gems lowers a minimum of 20 by (20 + 9) / 10 = 2, to 18.
    _leastGems = std::clamp(_leastGems - (count + 9) / 10, 5, 20);
    _untilNext = engine::Clamp(looks::Value() * 0.5f, 0.1f, 0.5f);
  }
  for (Gem& gem : _gems) Move(gem, realSeconds);
  for (Flash& flash : _flashes) flash.life += realSeconds;
  std::erase_if(_flashes, [](const Flash& flash) { return flash.life >= FlashTime; });
  // A gem with a flash ends at 0.15, while it can still be seen, so the flash seems to come from
  // it. Flare adds to `_flashes` and leaves the list that is being filtered here alone.
  std::erase_if(_gems, [&](const Gem& gem) {
    const bool ends = gem.alpha <= (gem.hasFlash ? 0.15f : 0);
    if (ends && gem.hasFlash) Flare(gem.position);
    return ends;
  });
}

void UIGemsGenerator::Flare(Vector2 place) {
  _flashes.push_back({place, looks::Value() * 0.35f + 0.75f, 0});
  _sound->FastCoin(CoinSound(0.7f));
}

void UIGemsGenerator::Paint(engine::Brush& brush) const {
  for (const Gem& gem : _gems)
    DrawFlyingGem(brush, gem.position, gem.turn, gem.side, engine::Clamp01(gem.alpha));
  for (const Flash& flash : _flashes) {
    const float share = flash.life / FlashTime, side = flash.size * 160 * (1 + share);
    brush.Draw(game::Icon::Star,
               {flash.position.x - side / 2, flash.position.y - side / 2, side, side},
               engine::Color{}.WithAlpha(1 - share), 1);
  }
}

}  // namespace classic
