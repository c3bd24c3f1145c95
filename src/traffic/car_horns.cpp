/*
 * Plays horns from a fixed set of audio sources that move along with their cars. Honk claims a
 * free source by adding an entry to `_sounding`, then starts Sound, which erases the entry after
 * the last fade and so frees the source. Silence stops a horn early but leaves its entry for Sound
 * to erase.
 */
#include "traffic/car_horns.h"

#include <algorithm>

#include "traffic/car_enemy.h"

namespace game {

using engine::AudioSource;
using engine::Ref;

void CarHorns::Honk(CarEnemy& car, float durationFactor) {
  for (const auto& source : sources) {
    const bool isFree = std::none_of(_sounding.begin(), _sounding.end(),
                                     [&](const Sounding& s) { return s.source == source; });
    if (!isFree) continue;
    source->clip = clips.at(_honks++ % clips.size());
    source->transform.SetPosition(car.CarPosition());
    // At a length of 4 the pitch is about 1.41, at 16 it is 0.25.
    source->pitch = 8 / std::pow(car.Length(), 1.25f);
    // The entry must exist before Sound starts, because Sound looks it up. The generation shows
    // later whether the car object still stands for the same car.
    _sounding.push_back({source, car, car.Generation(), car.body->velocity});
    Sound(source, durationFactor);
    return;
  }
}

engine::Routine CarHorns::Sound(Ref<AudioSource> source, float durationFactor) {
  source->volume = 1;
  source->Play();
  const float duration = engine::looks::Range(0.25f, 1.f) * durationFactor;  // s
  co_await engine::Seconds(duration);
  co_await FadeOut(source);
  // Searches again after the waits, since other horns may have moved the entries in the meantime.
  const bool isOver = std::ranges::find(_sounding, source, &Sounding::source)->isOver;
  if (engine::looks::Value() < 0.5f && duration < 0.55f && !isOver) {  // sometimes honks twice
    source->volume = 1;
    source->Play();
    co_await engine::Seconds(engine::looks::Range(0.25f, 1.5f));
    co_await FadeOut(source);
  }
  std::erase_if(_sounding, [&](const Sounding& s) { return s.source == source; });
}

void CarHorns::Silence(const CarEnemy& car) {
  for (Sounding& s : _sounding) {
    if (s.isOver || !s.car || &*s.car != &car || s.generation != car.Generation()) continue;
    s.isOver = true;
    StopSoon(s.source);
  }
}

engine::Routine CarHorns::StopSoon(Ref<AudioSource> source) {
  constexpr float ReactionTime = 0.2f;  // s from the hit until the horn stops
  co_await engine::Seconds(ReactionTime);
  source->Stop();
}

engine::Routine CarHorns::FadeOut(Ref<AudioSource> source) {
  constexpr float FadeTime = 1 / 12.f;  // s
  while (source->volume > 0) {
    // Falls from 1 to 0 in a twelfth of a second, which is five frames at 60 frames per second.
    source->volume = engine::MoveTowards(source->volume, 0, engine::Time::Delta() / FadeTime);
    co_await engine::NextFrame();
  }
  source->Stop();
}

void CarHorns::OnUpdate() {
  for (Sounding& s : _sounding) {
    if (s.car && s.car->Generation() == s.generation && s.car->IsActive())
      s.source->transform.SetPosition(s.car->CarPosition());
    else
      s.source->transform.Translate(s.velocity * engine::Time::Delta());
  }
}

}  // namespace game
