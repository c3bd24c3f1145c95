// The running engine of a bike. Somebody tells it every frame how the engine does; the note, the
// wind and the tyres follow.
//
// The player's engine hangs on the mixer: its "ResLowpass" is the gas that is heard. A rival leaves
// the mixer and sounds from where it rides.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/audio/engine_synthesizer.h"

namespace engine {

class EngineSound : public Component {
 public:
  /// Where "ResLowpass" stands with the gas released and full.
  static constexpr float ClosedLowPass = 2600, OpenLowPass = 12000;  // Hz

  // Set by the template.
  EngineFamily family = EngineFamily::Four;
  float pitch = 1;  // at the top of its revs, against the rest of the family

  // Told every frame.
  float currentRpm = 1000;
  float maxRpm = 10000;
  float currentSpeed = 0;  // m/s
  float strain = 0.5f;     // 0: it has just set off, 1: it gives all it has
  float maxSpeed = 160;    // m/s; the wind grows no more beyond
  bool isShifting = false;
  float masterVolume = 1;

  /// Whether it is switched off.
  bool IsOff() const { return !IsActive(); }
  MixerGroup& Mixer() const;
  /// For rivals: in or out of the player's mixer.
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

   private:
    Vector3 Place() const override { return _transform.Position(); }
    const Transform& _transform;
  };

  float HeardLoad();

  std::shared_ptr<Stream> _stream;
  Exhaust _exhaust{transform};
  bool _isInMixer = true;
  float _lastRpm = 0;
};

}  // namespace engine
