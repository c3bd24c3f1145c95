/*
 * Turns the sound and revs of the watched bike's engine into a small random camera offset. Watch
 * picks the engine and hands it to AudioSpectrum, which stores a new spectrum at most every 0.1 s.
 * Shake reads averages of the latest one.
 */
#include "camera/camera_shaker.h"

#include "bike/car_control.h"
#include "effects/bike_sound.h"
#include "race/game_service.h"

namespace game {

using engine::Vector2;

void AudioSpectrum::OnUpdate() {
  if (!_sound || engine::Time::Now() - _lastUpdate < UpdateTime) return;
  _lastUpdate = engine::Time::Now();
  _sound->ReadSpectrum(_spectrum);
}

float AudioSpectrum::Mean(size_t from, size_t to) const {
  constexpr float Scale = 10;
  float sum = 0;
  for (size_t i = from; i < to; ++i) sum += _spectrum[i];
  return sum / static_cast<float>(to - from) * Scale;
}

void CameraShaker::Watch(engine::Ref<CarControl> bike) {
  _bike = bike;
  _walk = _offset = {0, 0};
  const auto sound = bike ? bike->object.GetInChildren<BikeSound>() : nullptr;
  _engine = sound ? sound->realisticEngine : nullptr;
  audioSpectrum->Begin(_engine);
}

Vector2 CameraShaker::Shake() {
  constexpr float KeptShakeShare = 0.9f;  // the shaking shrinks to this share in each physics step
  if (!_bike || !_engine) return {0, 0};
  Vector2 push{0, 0};
  if (_bike->accelerate && _game->ControllAllowed) {
    const float sound =
        volumeLevelMultiplayer * audioSpectrum->GetVolume() - audioSpectrum->GetExtraLowVolume();
    const float revs = _engine->currentRpm / _engine->maxRpm;
    const float strength = engine::Clamp01(shakeMaximalMagnitude - sound) * revs;
    std::uniform_real_distribution<float> either(-1, 1);
    push = Vector2(either(_chance), either(_chance)) * strength;
  }
  _walk = (_walk + push) * KeptShakeShare;
  // Pushes in one direction add up: with no sound and full revs, _walk can near 0.105 * 0.9 / 0.1
  // = 0.945. This asks for 0.054 m, so the returned offset is clamped to 0.006 m.
  const Vector2 wanted = _walk / shakeMaximalMagnitude * most;
  _offset = engine::Lerp(_offset, wanted, calm * engine::Time::PhysicsStep);
  return glm::clamp(_offset, Vector2(-most), Vector2(most));
}

}  // namespace game
