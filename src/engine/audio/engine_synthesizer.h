// Computes the sound of a running engine. Each firing of a cylinder gives an exhaust pulse, which
// goes through a pipe and two resonances. The resonances do not follow the revs, or the engine
// would sound like an organ. Only the strain of a long ride raises their pitch.
//
// The game uses 1000 to 10,000 revs for every bike. Each engine family converts them to the speed
// of its own crankshaft.
#pragma once
#include <array>
#include <span>

#include "engine/audio/filters.h"

namespace engine {

enum class EngineFamily { Single, Twin, VTwin, Four, FlatFour, Electric };

/// The sound of one engine family.
struct EngineCharacter {
  struct Firing {
    float angle = 0;     // degrees, 0 to 720: two turns of the crank
    float strength = 0;  // 0 if this cylinder does not fire
  };
  struct Resonance {
    float frequency, quality, strength;
  };

  float idle, red;                // lowest and highest speed of the crankshaft, revs a minute
  std::array<Firing, 4> firings;  // ignitions of the cylinders, sorted by angle
  float idleScatter, scatter;     // how uneven the pulses are, 0 to 1
  // Length and attack of a pulse at 1000 revs, in milliseconds.
  float decay, rise;
  // `noise`: noise within the pulses. `air`: treble of the whole sound.
  float noise, air;
  float pipe;  // ms in which the sound travels through the pipe and back
  // How much the pipe's end reflects; how much treble the reflection has.
  float reflection, brightness;
  std::array<Resonance, 2> resonances;  // resonances of exhaust and frame
  Resonance intake;                     // resonance of the air intake, only heard under load
  // Whine of gears and chain: its volume, and its waves per turn of the crankshaft.
  float whine, whineTurns;
  float wobbleTurns, wobble;  // how often and how much the whine gets rough
  float drive, gain;          // volume before and after the soft limiter
};

const EngineCharacter& CharacterOf(EngineFamily family);

class EngineSynthesizer {
 public:
  static constexpr float IdleRpm = 1000, TopRpm = 10000;  // range of revs that the game shows

  struct Controls {
    float rpm = IdleRpm;
    float pitch = 1;  // factor on the revs, for better engines of the family
    float load = 1;   // throttle: 0 closed, 1 fully open
    float speed = 0;  // m/s; raises the revs in the top gear
    bool isShifting = false;
    float strain = 0.5f;  // 0 at the start of the ride, 1 after a long ride at full strain
  };
  Controls controls;

  explicit EngineSynthesizer(const EngineCharacter& character, uint32_t seed = 1);

  /// Adds the engine's sound to the given samples. At the highest revs it has a loudness of -20
  /// LUFS.
  void Add(std::span<float> samples);
  /// Returns the speed of the crankshaft in revs a minute.
  float CrankRpm() const { return _crank; }

 private:
  void Control();
  void FollowRpm();
  void OpenUp();
  void TurnCrank();
  void ShapePulse();
  void SetLevel();
  float Pulse();
  void Fire(const EngineCharacter::Firing& firing, float sampleFraction);

  const EngineCharacter& _character;
  filters::Noise _noise;
  int _untilControl = 0;  // samples until the next call of Control

  // --- crankshaft
  float _rpm = IdleRpm;
  float _crank, _crankChange = 0;
  float _wander = 0;
  float _idling = 1;  // 1 at idle, 0 at higher revs
  float _cycle = 0;   // position in the 720 degrees of two crank turns, 0 to 1
  float _cycleStep = 0;
  float _whineTurn = 0;  // position of the whine, 0 to 10 turns of the crank
  unsigned _nextFiring = 0;

  // --- throttle
  float _load = 0;
  bool _wasShifting = false, _wasCut = false;
  float _sinceShift = 1;    // s since the last gear change
  float _sinceRelease = 9;  // s since the throttle was closed
  float _crackle = 0;

  // --- exhaust pulse: the difference of a slow and a fast decay
  float _slow = 0, _fast = 0;
  float _slowKeep = 0, _fastKeep = 0;
  float _scatter = 0;

  std::array<float, 512> _pipe{};
  unsigned _pipePlace = 0, _pipeLength;
  float _pipeEnd = 0;
  filters::LowPass _body{570}, _steady{35}, _muffle1, _muffle2;
  std::array<filters::Band, 2> _resonances;
  filters::Band _intake;
  // Pitch factor of the three resonances: the current one, and the one last applied.
  float _opening = 0, _tuned = 0;

  float _power = 0;  // mean square of the samples of the last 0.3 s
  float _level = 0, _levelStep = 0;
};

}  // namespace engine
