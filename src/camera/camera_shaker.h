// The engine is felt in the race's picture: it breathes a few millimetres with the throttle, the
// more the thinner the engine sounds. So little and so slow that nothing ever trembles.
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

/// How loud the pitches of the player's engine are, read ten times a second.
class AudioSpectrum : public engine::Component {
 public:
  static constexpr float UpdateTime = 0.1f;  // s
  static constexpr size_t SampleDataLength = 128;

  /// Whose sound it is; none: silence.
  void Construct(engine::Ref<engine::EngineSound> sound) { _sound = sound; }

  // The mean of a band, times ten.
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
  float volumeLevelMultiplayer = 6.2f;  // of our engines: so their highs and lows are even
  float most = 0.006f;                  // m
  float calm = 7;                       // 1/s: quicker than this it never moves

  void Constructor(GameService& game) { _game = &game; }
  void Watch(engine::Ref<CarControl> bike);

  /// Once a physics step: by how much the picture moves, m to the right and up.
  engine::Vector2 Shake();

 private:
  const GameService* _game = nullptr;
  engine::Ref<CarControl> _bike;
  engine::Ref<engine::EngineSound> _engine;
  std::minstd_rand _chance;  // of its own: the race draws the same numbers with and without it
  engine::Vector2 _walk{0, 0}, _offset{0, 0};
};

}  // namespace game
