/*
 * Plays sounds on a shared set of sources and adds vibration to many of them. Play takes the first
 * idle source and leaves the sound out if there is none. FastCoin also limits how often it sounds.
 * GetCoinLoop counts its callers and keeps the last source for the loop until all have stopped.
 */
#include "sound/ui_sound.h"

#include "engine/async/wait.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "sound/vibration_service.h"

namespace game::legacy {

namespace {
constexpr size_t CoinLoop = 3;
}

engine::Ref<engine::AudioSource> UISound::IdleSource() const {
  // Searches from the front, so the last source, which the coin loop needs, is used only when all
  // others are busy.
  for (const auto& source : sources)
    if (!source->IsPlaying()) return source;
  return {};
}

void UISound::Play(const engine::AudioClip& clip, float volume) {
  auto source = IdleSource();
  if (!source) return;
  source->clip = clip;
  source->volume = volume;
  source->Play();
}

void UISound::Click() {
  _vibration->Selection();
  Play(click, 1.1f);
}
void UISound::ClickElektronik() {
  _vibration->Selection();
  Play(clickElektronik, 1.1f);
}
void UISound::PointAppeared() {
  _vibration->Pulses();
  Play(pointAppeared, 1);
}
void UISound::Purchased() {
  _vibration->Failure();
  Play(purchased, 1);
}
void UISound::GetReward() {
  _vibration->Failure();
  Play(getReward, 1.25f);
}
void UISound::Wrong() {
  _vibration->Failure();
  Play(wrong, 0.25f);
}

void UISound::ToGame() {
  StartGame();
  Play(toGame, 0.9f);
}
engine::Routine UISound::StartGame() {
  _vibration->Selection();
  co_await engine::Seconds(0.1);
  _vibration->Failure();
}

// --- coins

void UISound::GetCoin(float volumeMult) {
  _vibration->TransientHaptic(volumeMult);
  if (volumeMult > 8) _vibration->Failure();
  // Picks from clips 0 to 2, never the loop at 3. A volumeMult of 1 gives volume 0.5, and 5 gives
  // 1.
  Play(coins.at(static_cast<size_t>(engine::looks::Range(0, 3))),
       ((volumeMult - 1) * 0.25f + 1) * 0.5f);
}

void UISound::FastCoin(int index) {
  // Shortest time between the sounds of two gems, s. Many gems can fly at once, and all their
  // sounds together would be the loudest of the game.
  constexpr double Pause = 0.08;
  auto source = IdleSource();
  if (!source || engine::Time::RealNow() - _lastFastCoin < Pause) return;
  // Set only when a sound really plays, so sounds that are left out do not make the pause longer.
  _lastFastCoin = engine::Time::RealNow();
  source->clip = coins.at(static_cast<size_t>(index));
  source->volume = 1 + 0.025f * static_cast<float>(engine::looks::Range(0, 11));
  source->pitch = 1;
  source->Play();
}

void UISound::GetCoinLoop(bool play) {
  _counters += play ? 1 : -1;
  // With two counters, the first stop leaves 1 and changes nothing. The second reaches 0 and ends
  // the loop.
  if (!play && _counters > 0) return;
  StopCoinLoopVibrate();
  if (sources.empty() || !sources.back()) return;
  auto& source = *sources.back();
  // Also clears the flag at the end, because Play may use this source next for a sound that must
  // not repeat.
  source.loop = play;
  if (play) {
    const auto& clip = coins.at(CoinLoop);
    // If the coin loop is already playing for another counter, does not start it again.
    const bool goesOn = source.IsPlaying() && source.clip == clip;
    source.clip = clip;
    source.volume = 1;
    if (!goesOn) source.Play();
    _coinPulses = _vibration->Pulses();
  } else {
    source.Stop();
    _vibration->Stop();
  }
}

}  // namespace game::legacy
