// Computes the sound of a running engine. Each time a cylinder fires, a pulse of sound goes through
// the exhaust pipe and two resonances. The resonances do not follow the revs, because the engine
// would then sound like an organ. Their pitch only rises when the engine works hard.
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
    float angle = 0;     // when the cylinder fires, in degrees of two crank turns: 0 to 720
    float strength = 0;  // 0 if this cylinder does not fire
  };
  struct Resonance {
    float frequency, quality, strength;
  };

  float idle, red;                // lowest and highest speed of the crankshaft, revs a minute
  std::array<Firing, 4> firings;  // ignitions of the cylinders, sorted by angle
  float idleScatter;              // how uneven the pulses are at idle, 0 to 1
  float scatter;                  // how uneven the pulses are at higher revs, 0 to 1
  float decay;                    // length of a pulse at 1000 revs, ms
  float rise;                     // time in which a pulse reaches its full strength, ms
  float noise;                    // how much noise is in the pulses
  float air;                      // how much treble the whole sound has
  float pipe;                     // ms in which the sound travels through the exhaust pipe and back
  float reflection;               // share of the sound that the end of the pipe reflects
  float brightness;               // how much treble the reflected sound has, 0 to 1
  std::array<Resonance, 2> resonances;  // resonances of exhaust and frame
  Resonance intake;                     // resonance of the air intake, only heard under load
  float whine;                          // volume of the whine of gears and chain
  float whineTurns;                     // waves of the whine per turn of the crankshaft
  float wobbleTurns;                    // how often the whine wobbles per turn of the crankshaft
  float wobble;                         // how much the whine wobbles
  float drive;                          // volume before the soft limiter
  float gain;                           // volume after the soft limiter
};

const EngineCharacter& CharacterOf(EngineFamily family);

class EngineSynthesizer {
 public:
  static constexpr float IdleRpm = 1000, TopRpm = 10000;  // range of revs that the game shows

  struct Controls {
    float rpm = IdleRpm;
    float pitch = 1;  // multiplies the highest revs; better bikes have a higher value
    float load = 1;   // throttle: 0 closed, 1 fully open
    float speed = 0;  // m/s; raises the revs in the top gear
    bool isShifting = false;
    // How hard the engine works: 0 at the start of a ride, 1 at full revs in the highest gear.
    float strain = 0.5f;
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
  float _whineTurn = 0;  // position in the whine, which repeats every 10 crank turns, 0 to 10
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
  float _opening = 0;  // wanted pitch factor of the three resonances
  float _tuned = 0;    // pitch factor that the resonances have now

  float _power = 0;  // mean square of the samples of the last 0.3 s
  float _level = 0, _levelStep = 0;
};

}  // namespace engine
