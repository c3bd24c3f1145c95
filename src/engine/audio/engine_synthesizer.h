// The sound of a running engine: a row of exhaust pulses, placed by the firing angles, sent through
// a pipe and two resonances that do not move with the revs. That last point makes it an engine and
// not an organ. They open up with the strain of a long ride, over all gears.
//
// The game speaks in revs of its own, 1000 to 10,000 for every bike; each family of engines turns
// them into its own crank speed.
#pragma once
#include <array>
#include <span>

#include "engine/audio/filters.h"

namespace engine {

enum class EngineFamily { Single, Twin, VTwin, Four, FlatFour, Electric };

/// What makes one family sound different from the next.
struct EngineCharacter {
  struct Firing {
    float angle = 0;     // degrees; two turns of the crank are 720
    float strength = 0;  // 0: does not fire
  };
  struct Resonance {
    float frequency, quality, strength;
  };

  float idle, red;                      // crank revs a minute
  std::array<Firing, 4> firings;        // in the order of their angles
  float idleScatter, scatter;           // how uneven the pulses are, 0 to 1
  float decay, rise;                    // ms; length and steepness of a pulse at 1000 revs
  float noise, air;                     // hiss inside the pulses; treble over all
  float pipe;                           // ms, there and back
  float reflection, brightness;         // what comes back from its end, and how much treble of it
  std::array<Resonance, 2> resonances;  // of pipe and frame
  Resonance intake;                     // heard under load only
  float whine, whineTurns;              // gears and chain: strength, and waves a crank turn
  float wobbleTurns, wobble;            // what makes the whine rough
  float drive, gain;                    // into the soft limit, and after it
};

const EngineCharacter& CharacterOf(EngineFamily family);

class EngineSynthesizer {
 public:
  static constexpr float IdleRpm = 1000, TopRpm = 10000;  // of the game

  struct Controls {
    float rpm = IdleRpm;
    float pitch = 1;  // a better engine of the family turns faster
    float load = 1;   // 0: the gas is released, 1: it is full
    float speed = 0;  // m/s; keeps the long top gear alive
    bool isShifting = false;
    float strain = 0.5f;  // 0: it has just set off, 1: it gives all it has
  };
  Controls controls;

  explicit EngineSynthesizer(const EngineCharacter& character, uint32_t seed = 1);

  /// Adds the next samples to what is there. At the top an engine is as loud as -20 LUFS.
  void Add(std::span<float> samples);
  /// How fast the crank turns now, revs a minute.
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
  int _untilControl = 0;  // samples

  // The crank.
  float _rpm = IdleRpm;
  float _crank, _crankChange = 0;
  float _wander = 0;
  float _idling = 1;  // 1 at idle, 0 from a little above
  float _cycle = 0;   // place in the 720 degrees, 0 to 1
  float _cycleStep = 0;
  float _whineTurn = 0;  // crank turns, 0 to 10
  unsigned _nextFiring = 0;

  // The gas.
  float _load = 0;
  bool _wasShifting = false, _wasCut = false;
  float _sinceShift = 1;    // s
  float _sinceRelease = 9;  // s
  float _crackle = 0;

  // A pulse is the difference of two decays: one slow, one fast.
  float _slow = 0, _fast = 0;
  float _slowKeep = 0, _fastKeep = 0;
  float _scatter = 0;

  std::array<float, 512> _pipe{};
  unsigned _pipePlace = 0, _pipeLength;
  float _pipeEnd = 0;
  filters::LowPass _body{570}, _steady{35}, _muffle1, _muffle2;
  std::array<filters::Band, 2> _resonances;
  filters::Band _intake;
  float _opening = 0, _tuned = 0;  // by how much all three lie higher; what they were last tuned to

  float _power = 0;  // mean square over the last 0.3 s
  float _level = 0, _levelStep = 0;
};

}  // namespace engine
