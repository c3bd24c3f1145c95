// Sets the revs of a bike's engine sound. The revs rise with each gear and fall when the throttle
// is closed. They also rise in the air and while nitro burns. EngineSound creates the sound itself.
//
// During the duel at the start, other code sets the revs.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/audio/engine_sound.h"
#include "engine/scene/scene.h"

namespace engine {
class Input;
}

namespace game {

class CarControl;
class GameService;
class Nitro;

/// Settings of the gearbox. The engine of every bike runs at 1000 to 10,000 revs.
struct GearboxSettings {
  // There are few gears, so that players hear each shift. The sound falls by ten half-tones at the
  // first shift, then by six, four and three.
  int minGear = 1, maxGear = 5;
  float rpmUpSensitivity = 1.5f;    // s in first gear; second gear takes twice as long, and so on
  float rpmDownSensitivity = 1.8f;  // gears a second while the throttle is closed
  float minRpm = 1000, maxRpm = 10000;
  float redline = 0.9f;      // share of maxRpm; only nitro and jumps go higher
  float maxRpmShare = 0.9f;  // shifts up above this share
  float minRpmShare = 0.6f;  // shifts down below this share
  float shiftTime = 0.3f;    // duration of a shift, s

  // Filter in Hz and volume in dB, with the throttle closed and open.
  float minBass = engine::EngineSound::ClosedLowPass, maxBass = engine::EngineSound::OpenLowPass;
  float minVolume = 0, maxVolume = 0;
  float mixerRate = 6;  // 1/s

  float rivalVolume = 0.4f;
  float launchTime = 1.5f;  // s after the duel; then the gearbox sets the revs
};

/// Calculates gear and revs from the throttle.
class Gearbox {
 public:
  explicit Gearbox(const GearboxSettings& settings) : _settings(&settings) {}

  void Pass(float seconds, bool isThrottling);
  float Rpm() const;
  int Gear() const { return _gear; }
  /// Returns the progress within the gear, 0 to 1.
  float Share() const;
  /// Returns the progress through all gears, 0 to 1.
  float Strain() const { return _amount / static_cast<float>(_settings->maxGear); }

 private:
  const GearboxSettings* _settings;
  int _gear = 1;
  float _amount = 0;  // grows from 0 to the number of the present gear
};

class BikeSound : public engine::Component {
 public:
  // --- set by the template
  GearboxSettings settings;
  float enginePitch = 1;  // pitch of this bike, compared with the usual pitch
  engine::Ref<CarControl> carControl;
  engine::Ref<Nitro> nitro;
  engine::Ref<engine::EngineSound> realisticEngine;
  engine::Ref<engine::AudioSource> nitroSource, nitroPuffs;

  void Constructor(GameService& game, engine::Input& input);

  /// Turn the engine's sound on and off. A pause needs neither, because a paused game is silent
  /// anyway.
  void EnableEngineVolume() { _hasVolume = true; }
  void DisableEngineVolume() { _hasVolume = false; }

  /// Starts the sound after the duel. The revs rise after a good start and drop after a slow start.
  void Launch(bool isGood) { _isSlowStart = !isGood; }

  int Gear() const { return _gearbox.Gear(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void TuneToUpgrades();

  enum class Ride { Held, Normal, Nitro, Air, Settling };
  Ride HowItRides();
  void UpdateRpm();
  float Breath() const;
  void UpdateShift();
  bool IsHeard();
  void UpdateVolume();
  void UpdateMixer();
  void NitroStarted();
  void SpeedZoneEntered();
  void NitroStopped();
  void UpdateNitroSound();
  bool IsPlayer() const;

  GameService* _game = nullptr;
  engine::Input* _input = nullptr;
  Gearbox _gearbox{settings};
  float _pitch = 1;
  int _heardGear = 1;
  float _shiftLeft = 0;   // s
  float _settleLeft = 0;  // s; after nitro or a jump the revs fall before the gearbox sets them
  float _settleRate = 0;
  float _launchLeft = 0;  // s
  bool _wasHeld = false;
  bool _isSlowStart = false;
  bool _hasVolume = true;
  double _nitroEnded = -10;  // s, game time
  Ride _last = Ride::Held;
};

}  // namespace game
