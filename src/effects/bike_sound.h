// Tells a bike's engine how to sound: revs that climb through the gears, fall when the gas is
// released, race in the air and while nitro burns. The engine itself (EngineSound) knows nothing of
// the race.
//
// During the start duel others set the revs; from the moment the bikes are let go it is this one.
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

/// Revs are the game's: 1000 to 10,000 for every bike.
struct GearboxSettings {
  // Few, so that each shift is heard as one: the note falls by ten half-tones, then by six, four
  // and three.
  int minGear = 1, maxGear = 5;
  float rpmUpSensitivity = 1.5f;    // s that a gear takes, times its number: 14 s up to the last
  float rpmDownSensitivity = 1.8f;  // gears a second with the gas released
  float minRpm = 1000, maxRpm = 10000;
  float redline = 0.9f;      // of maxRpm; what is left above it is for nitro and jumps
  float maxRpmShare = 0.9f;  // shifts up from here
  float minRpmShare = 0.6f;  // shifts down below
  float shiftTime = 0.3f;    // s without gas

  // What the mixer does with the gas: treble in Hz, volume in dB.
  float minBass = engine::EngineSound::ClosedLowPass, maxBass = engine::EngineSound::OpenLowPass;
  float minVolume = 0, maxVolume = 0;
  float mixerRate = 6;  // share a second

  float rivalVolume = 0.4f;
  float launchTime = 1.5f;  // s after the duel
};

/// The revs of a bike as its rider's right hand makes them.
class Gearbox {
 public:
  explicit Gearbox(const GearboxSettings& settings) : _settings(&settings) {}

  void Pass(float seconds, bool isThrottling);
  float Rpm() const;
  int Gear() const { return _gear; }
  /// How far the gear is used up, 0 to 1.
  float Share() const;
  /// How far all gears together are.
  float Strain() const { return _amount / static_cast<float>(_settings->maxGear); }

 private:
  const GearboxSettings* _settings;
  int _gear = 1;
  float _amount = 0;  // up to the gear's number
};

class BikeSound : public engine::Component {
 public:
  // --- set by the template
  GearboxSettings settings;
  float enginePitch = 1;  // of this bike, against the rest of its family
  engine::Ref<CarControl> carControl;
  engine::Ref<Nitro> nitro;
  engine::Ref<engine::EngineSound> realisticEngine;
  engine::Ref<engine::AudioSource> nitroSource, nitroPuffs;

  void Constructor(GameService& game, engine::Input& input);

  /// A pause is silent by itself.
  void EnableEngineVolume() { _hasVolume = true; }
  void DisableEngineVolume() { _hasVolume = false; }

  /// How the start duel ended: after a good start the engine howls, after a slow one it coughs.
  void Launch(bool isGood) { _isSlowStart = !isGood; }

  int Gear() const { return _gearbox.Gear(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void TuneToUpgrades();

  enum class Ride { Held, Normal, Nitro, Air, Settling };
  Ride HowItRides();
  void EngineCurve();
  float Breath() const;
  void ShiftState();
  bool IsHeard();
  void Volume();
  void Mixer();
  void NitroStarted();
  void SpeedZoneEntered();
  void NitroStopped();
  void NitroFlame();
  bool IsPlayer() const;

  GameService* _game = nullptr;
  engine::Input* _input = nullptr;
  Gearbox _gearbox{settings};
  float _pitch = 1;
  int _heardGear = 1;
  float _shiftLeft = 0;   // s
  float _settleLeft = 0;  // s; after nitro and landings the revs sink before the gears take over
  float _settleRate = 0;
  float _launchLeft = 0;  // s
  bool _wasHeld = false;
  bool _isSlowStart = false;
  bool _hasVolume = true;
  double _nitroEnded = -10;  // game time
  Ride _last = Ride::Held;
};

}  // namespace game
