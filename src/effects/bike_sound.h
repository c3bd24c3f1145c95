// Makes a bike's engine sound as the bike rides. The revs rise in each gear and fall when the
// throttle is closed. While nitro burns, they are at their highest. EngineSound turns revs into
// sound.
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

/// Settings of the gearbox. The gearbox exists only for the sound. Every engine runs at 1000 to
/// 10,000 revs.
struct GearboxSettings {
  // There are few gears, so that players hear each shift. The pitch falls by ten half-tones at the
  // first shift, then by six, four and three.
  int minGear = 1, maxGear = 5;
  // Seconds that first gear lasts; second gear lasts twice as long, and so on.
  float rpmUpSensitivity = 1.5f;
  // How many gears the engine goes down in a second while the throttle is closed.
  float rpmDownSensitivity = 1.8f;
  float minRpm = 1000, maxRpm = 10000;
  float redline = 0.9f;      // highest revs as a share of maxRpm; only nitro and jumps go higher
  float maxRpmShare = 0.9f;  // shifts up when the revs reach this share of their range
  float minRpmShare = 0.6f;  // shifts down when the revs fall to this share of their range
  float shiftTime = 0.3f;    // duration of a shift, s

  // Low-pass filter with closed and with open throttle, Hz. A higher value sounds brighter.
  float minBass = engine::EngineSound::ClosedLowPass, maxBass = engine::EngineSound::OpenLowPass;
  float minVolume = 0, maxVolume = 0;  // volume with closed and with open throttle, dB
  float mixerRate = 6;                 // how fast filter and volume change, 1/s

  float rivalVolume = 0.4f;
  // For this many seconds after the duel, the revs do not depend on the gearbox. They rise after a
  // good start and drop after a slow start.
  float launchTime = 1.5f;
};

/// Works out gear and revs from the throttle.
class Gearbox {
 public:
  explicit Gearbox(const GearboxSettings& settings) : _settings(&settings) {}

  void Pass(float seconds, bool isThrottling);
  float Rpm() const;
  int Gear() const { return _gear; }
  /// Returns how far the present gear is revved up, 0 to 1.
  float Share() const;
  /// Returns how far the engine is revved up in all gears: 0 at the start of a ride, 1 at full revs
  /// in the highest gear.
  float Strain() const { return _amount / static_cast<float>(_settings->maxGear); }

 private:
  const GearboxSettings* _settings;
  int _gear = 1;
  // How far the engine is revved up: 0 to 1 in first gear, 0 to 2 in second gear, and so on.
  float _amount = 0;
};

class BikeSound : public engine::Component {
 public:
  // --- set by the template
  GearboxSettings settings;
  float enginePitch = 1;  // factor of the pitch; makes each model of bike sound different
  engine::Ref<CarControl> carControl;
  engine::Ref<Nitro> nitro;
  engine::Ref<engine::EngineSound> realisticEngine;
  engine::Ref<engine::AudioSource> nitroSource, nitroPuffs;

  void Constructor(GameService& game, engine::Input& input);

  /// Turn the engine's sound on and off. Not needed for a pause, because a paused game is silent.
  void EnableEngineVolume() { _hasVolume = true; }
  void DisableEngineVolume() { _hasVolume = false; }

  /// Call this when the duel ends. The revs then rise after a good start and drop after a slow
  /// start.
  void Launch(bool isGood) { _isSlowStart = !isGood; }

  int Gear() const { return _gearbox.Gear(); }

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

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
  float _shiftLeft = 0;  // time until the gear is shifted, s
  // After nitro or a jump, the engine's revs fall for a moment:
  float _settleLeft = 0;  // time for which the revs still fall, s
  float _settleRate = 0;  // how fast the revs fall, 1/s
  float _launchLeft = 0;  // after the duel: time for which the revs ignore the gearbox, s
  bool _wasHeld = false;
  bool _isSlowStart = false;
  bool _hasVolume = true;
  double _nitroEnded = -10;  // game time when nitro last ended, s
  Ride _last = Ride::Held;
};

}  // namespace game
