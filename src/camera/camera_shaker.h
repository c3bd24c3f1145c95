// Moves the race camera by a few millimetres, in time with the sound of the engine. The movement is
// so small and slow that it does not look like shaking.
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
  static constexpr float UpdateTime = 0.1f;  // s
  static constexpr size_t SampleDataLength = 128;

  /// Sets the engine to listen to. Without an engine, all values are 0.
  void Construct(engine::Ref<engine::EngineSound> sound) { _sound = sound; }

  // Return the average loudness, times 10. GetExtraLowVolume only counts low sounds.
  float GetVolume() const { return Mean(0, SampleDataLength); }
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
  float shakeMaximalMagnitude = 0.105f;
  // Makes up for the difference between low and high sounds of the engines.
  float volumeLevelMultiplayer = 6.2f;
  float most = 0.006f;  // m, largest offset
  float calm = 7;       // limits how fast the camera moves, 1/s

  void Constructor(GameService& game) { _game = &game; }
  void Watch(engine::Ref<CarControl> bike);

  /// Returns the offset of the camera, m to the right and up. Call it once in each physics step.
  engine::Vector2 Shake();

 private:
  const GameService* _game = nullptr;
  engine::Ref<CarControl> _bike;
  engine::Ref<engine::EngineSound> _engine;
  std::minstd_rand _chance;  // separate random numbers, so that the camera does not change the race
  engine::Vector2 _walk{0, 0}, _offset{0, 0};
};

}  // namespace game
