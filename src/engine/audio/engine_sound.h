// The engine sound of a bike. The bike sets speed and revs every frame, and the engine, wind and
// tyre sounds follow.
//
// The player's engine uses the mixer group "MasterMixer". When the player opens the throttle, the
// game raises the group's `lowPass`, and the engine sounds brighter. A rival's engine does not use
// the group. It is heard from the position of the rival.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/audio/engine_synthesizer.h"

namespace engine {

class EngineSound : public Component {
 public:
  /// Limits of the low-pass filter for the player's engine, with closed and fully open throttle,
  /// Hz.
  static constexpr float ClosedLowPass = 2600, OpenLowPass = 12000;

  // The template sets `family` and `pitch`.
  EngineFamily family = EngineFamily::Four;
  float pitch = 1;  // multiplies the highest revs; better bikes have a higher value

  // The bike updates these values every frame.
  float currentRpm = 1000;
  float maxRpm = 10000;
  float currentSpeed = 0;  // m/s
  // How hard the engine works: 0 at the start of a ride, 1 at full revs in the highest gear.
  float strain = 0.5f;
  float maxSpeed = 160;  // m/s; the wind gets no louder above this speed
  bool isShifting = false;
  float masterVolume = 1;

  bool IsOff() const { return !IsActive(); }
  MixerGroup& Mixer() const;
  /// Call this with false for a rival's bike. The engine is then heard from the bike's position,
  /// and the mixer group does not change its sound.
  void SetInMixer(bool isInMixer) { _isInMixer = isInMixer; }
  void ReadSpectrum(std::span<float> steps) const { _exhaust.ReadSpectrum(steps); }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  class Stream;
  class Exhaust : public Speaker {
   public:
    explicit Exhaust(const Transform& transform) : _transform(transform) {}
    Vector3 Place() const override { return _transform.Position(); }

   private:
    const Transform& _transform;
  };

  float HeardLoad();

  std::shared_ptr<Stream> _stream;
  Exhaust _exhaust{transform};
  bool _isInMixer = true;
  float _lastRpm = 0;
};

}  // namespace engine
