#include "engine/audio/engine_sound.h"

#include <algorithm>
#include <mutex>

#include "engine/audio/ride_noise.h"
#include "engine/scene/time.h"

namespace engine {
namespace {
constexpr float RivalReach = 6;  // m; rivals up to two lanes away have full volume
// If the revs (turns per minute) fall by more than this in a second, the throttle counts as closed.
constexpr float OverrunFall = 300;
}  // namespace

/// Computes the engine sound on the sound thread. The scene passes new values to it with Tell.
class EngineSound::Stream : public AudioStream {
 public:
  Stream(EngineFamily family, uint32_t seed) : _engine(CharacterOf(family), seed) {}

  struct Wishes {
    EngineSynthesizer::Controls engine;
    float volume = 0;
    bool hasWind = false;
  };
  void Tell(const Wishes& wishes) {
    std::lock_guard lock(_mutex);
    _wishes = wishes;
  }

  int Fill(float* samples, int frames) override {
    Wishes wishes;
    {
      std::lock_guard lock(_mutex);
      wishes = _wishes;
    }
    const std::span all(samples, frames);
    _engine.controls = wishes.engine;
    _engine.Add(all);
    if (wishes.hasWind) {
      _ride.speed = wishes.engine.speed;
      _ride.Add(all);
    }
    const float step = (wishes.volume - _volume) / frames;
    for (float& sample : all) sample *= _volume += step;
    return frames;
  }

 private:
  std::mutex _mutex;
  Wishes _wishes;
  EngineSynthesizer _engine;
  RideNoise _ride;
  float _volume = 0;
};

MixerGroup& EngineSound::Mixer() const {
  return audio::Group("MasterMixer");
}

void EngineSound::OnEnabled() {
  _stream = std::make_shared<Stream>(family, GetHandle().slot * 7919 + 1);
  _lastRpm = currentRpm;
  _exhaust.Play(_stream);
}

void EngineSound::OnDisabled() {
  _exhaust.Stop();
  _stream = nullptr;
}

void EngineSound::OnLateUpdate() {
  Stream::Wishes wishes;
  wishes.engine = {.rpm = std::min(currentRpm, maxRpm),
                   .pitch = pitch,
                   .load = HeardLoad(),
                   .speed = std::min(currentSpeed, maxSpeed),
                   .isShifting = isShifting,
                   .strain = strain};
  wishes.volume = Clamp01(masterVolume) * (_isInMixer ? Mixer().Gain() : 1);
  wishes.hasWind = _isInMixer;
  _exhaust.reach = _isInMixer ? 0 : RivalReach;
  _stream->Tell(wishes);
}

/// Estimates how far the throttle is open, 0 to 1. For the player, uses the low-pass filter of the
/// engine sound, which the game opens together with the throttle. A rival's throttle counts as
/// closed while the revs fall quickly, and otherwise as open.
float EngineSound::HeardLoad() {
  const float change = (currentRpm - _lastRpm) / Time::RealDelta();
  _lastRpm = currentRpm;
  if (_isInMixer) return InverseLerp(ClosedLowPass, OpenLowPass, Mixer().lowPass);
  return change < -OverrunFall ? 0 : 1;
}

}  // namespace engine
