// Moves the race camera by a few millimetres in time with the engine's sound. Players feel the
// engine, but the picture does not seem to shake.
#pragma once
#include <array>
#include <random>

#include "engine/scene/scene.h"

namespace engine {
class EngineSound;
}

namespace game {

class CarControl;
class GameService;

/// Measures how loud the low and high sounds of the player's engine are, ten times a second.
class AudioSpectrum : public engine::Component {
 public:
  static constexpr float UpdateTime = 0.1f;  // time between two measurements, s
  static constexpr size_t SampleDataLength = 128;

  /// Sets the engine that is measured. Without an engine, all values are 0.
  void Begin(engine::Ref<engine::EngineSound> sound) { _sound = sound; }

  /// Returns the average loudness of the engine, times 10.
  float GetVolume() const { return Mean(0, SampleDataLength); }
  /// Returns the average loudness of the engine's low sounds, times 10.
  float GetExtraLowVolume() const { return Mean(0, SampleDataLength / 10); }

 protected:
  void OnUpdate() override;

 private:
  float Mean(size_t from, size_t to) const;

  engine::Ref<engine::EngineSound> _sound;
  std::array<float, SampleDataLength> _spectrum{};
  double _lastUpdate = -UpdateTime;
};

class CameraShaker : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<AudioSpectrum> audioSpectrum;
  float shakeMaximalMagnitude = 0.105f;  // from this loudness on, the camera does not shake
  // The louder the engine, the less the camera shakes. A larger value makes this effect stronger.
  float volumeLevelMultiplayer = 6.2f;
  float most = 0.006f;  // farthest that the camera moves, m
  float calm = 7;       // how fast the camera moves, 1/s; a lower value makes it calmer

  void Constructor(GameService& game) { _game = &game; }
  void Watch(engine::Ref<CarControl> bike);

  /// Returns how far the camera moves to the right and up, m. Call this once in each physics step.
  engine::Vector2 Shake();

 private:
  const GameService* _game = nullptr;
  engine::Ref<CarControl> _bike;
  engine::Ref<engine::EngineSound> _engine;
  // Own random numbers, so that the camera does not change those of the race.
  std::minstd_rand _chance;
  engine::Vector2 _walk{0, 0}, _offset{0, 0};
};

}  // namespace game
