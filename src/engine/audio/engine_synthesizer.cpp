#include "engine/audio/engine_synthesizer.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float ControlLength = filters::ControlPeriod * filters::SampleLength;
// Makes all engines quieter by the same factor. `gain` sets the volume of each engine family.
constexpr float EngineVolume = 0.63f;
constexpr int WhinePeriod = 10;  // turns of the crank after which the whine repeats

constexpr EngineCharacter Characters[] = {
    {.idle = 1300,
     .red = 9000,
     .firings = {{{0, 1}}},
     .idleScatter = .25f,
     .scatter = .06f,
     .decay = 3.0f,
     .rise = .12f,
     .noise = .5f,
     .air = 1.6f,
     .pipe = 5.2f,
     .reflection = .55f,
     .brightness = .55f,
     .resonances = {{{230, 1.6f, .8f}, {900, 2, 1}}},
     .intake = {380, 1.5f, .7f},
     .whine = .006f,
     .whineTurns = 13,
     .wobbleTurns = 1,
     .wobble = .3f,
     .drive = 1.3f,
     .gain = 1.0f},
    {.idle = 1150,
     .red = 9000,
     .firings = {{{0, 1}, {360, .9f}}},
     .idleScatter = .20f,
     .scatter = .05f,
     .decay = 2.8f,
     .rise = .13f,
     .noise = .45f,
     .air = 1.6f,
     .pipe = 6.0f,
     .reflection = .52f,
     .brightness = .50f,
     .resonances = {{{200, 1.6f, .8f}, {760, 2, .9f}}},
     .intake = {330, 1.5f, .7f},
     .whine = .006f,
     .whineTurns = 14,
     .wobbleTurns = 1,
     .wobble = .3f,
     .drive = 1.3f,
     .gain = .90f},
    {.idle = 820,
     .red = 5800,
     .firings = {{{0, 1}, {315, .82f}}},
     .idleScatter = .30f,
     .scatter = .08f,
     .decay = 4.0f,
     .rise = .20f,
     .noise = .5f,
     .air = 1.5f,
     .pipe = 7.8f,
     .reflection = .58f,
     .brightness = .42f,
     .resonances = {{{130, 1.5f, .9f}, {520, 1.8f, 1}}},
     .intake = {240, 1.5f, .5f},
     .whine = .003f,
     .whineTurns = 11,
     .wobbleTurns = 1,
     .wobble = .3f,
     .drive = 1.5f,
     .gain = .85f},
    {.idle = 1250,
     .red = 13000,
     .firings = {{{0, 1}, {180, .8f}, {360, 1.1f}, {540, .86f}}},
     .idleScatter = .15f,
     .scatter = .04f,
     .decay = 2.0f,
     .rise = .07f,
     .noise = .4f,
     .air = 1.8f,
     .pipe = 4.0f,
     .reflection = .42f,
     .brightness = .65f,
     .resonances = {{{480, 1.4f, .7f}, {1700, 1.8f, 1}}},
     .intake = {700, 1.4f, .8f},
     .whine = .012f,
     .whineTurns = 19,
     .wobbleTurns = 1,
     .wobble = .4f,
     .drive = 1.2f,
     .gain = .74f},
    {.idle = 900,
     .red = 6600,
     .firings = {{{0, 1.15f}, {180, .7f}, {360, 1.05f}, {540, .75f}}},
     .idleScatter = .15f,
     .scatter = .05f,
     .decay = 3.4f,
     .rise = .24f,
     .noise = .35f,
     .air = 1.0f,
     .pipe = 7.0f,
     .reflection = .48f,
     .brightness = .40f,
     .resonances = {{{170, 1.5f, .9f}, {600, 1.6f, .8f}}},
     .intake = {280, 1.4f, .6f},
     .whine = .010f,
     .whineTurns = 9,
     .wobbleTurns = 1,
     .wobble = .3f,
     .drive = 1.2f,
     .gain = .90f},
    // An electric engine: no explosions, so pulses, pipe and resonances are silent.
    {.idle = 400,
     .red = 14000,
     .firings = {},
     .idleScatter = 0,
     .scatter = 0,
     .decay = 1,
     .rise = .1f,
     .noise = 0,
     .air = 0,
     .pipe = 1,
     .reflection = 0,
     .brightness = 1,
     .resonances = {{{200, 1, 0}, {800, 1, 0}}},
     .intake = {900, .8f, 1.5f},
     .whine = .30f,
     .whineTurns = 7,
     .wobbleTurns = 6.3f,
     .wobble = .5f,
     .drive = .9f,
     .gain = .79f},
};

float DecayOver(float milliseconds) {
  return std::exp(-filters::SampleLength / (milliseconds * 0.001f));
}

}  // namespace

const EngineCharacter& CharacterOf(EngineFamily family) {
  return Characters[static_cast<int>(family)];
}

EngineSynthesizer::EngineSynthesizer(const EngineCharacter& character, uint32_t seed)
    : _character(character),
      _noise{seed},
      _crank(character.idle),
      _pipeLength(static_cast<unsigned>(character.pipe * 0.001f * AudioStream::SampleRate)) {}

/// Updates values that change slowly. Runs 1500 times a second instead of for each sample.
void EngineSynthesizer::Control() {
  FollowRpm();
  OpenUp();
  TurnCrank();
  ShapePulse();
  SetLevel();
}

void EngineSynthesizer::FollowRpm() {
  // Lets the revs fall gradually, as in a real engine, even if the game lowers them at once, for
  // example after nitro. Only during a gear change do they fall at once.
  const float slowestFall = (5000 + 7000 * (1 - _load)) * ControlLength;
  const float wanted = Clamp(controls.rpm, IdleRpm, TopRpm * 1.1f);
  _rpm = controls.isShifting ? wanted : std::max(wanted, _rpm - slowestFall);

  if (controls.isShifting && !_wasShifting) _sinceShift = 0;
  _wasShifting = controls.isShifting;
  _sinceShift += ControlLength;
  constexpr float ThrottleCutTime = 0.08f;  // s for which each gear change closes the throttle
  const bool isCut = _sinceShift < ThrottleCutTime;
  // The next gear starts with a bang, because fuel burns in the exhaust.
  if (_wasCut && !isCut && controls.load > 0.5f && _character.firings[0].strength > 0)
    _crackle = 3 * Clamp01(_crank / _character.red);
  _wasCut = isCut;
  const float wantedLoad = isCut ? 0 : Clamp01(controls.load);
  // How fast the throttle opens or closes, 1/s.
  const float rate = isCut ? 60.f : wantedLoad > _load ? 40.f : 18.f;
  _load += (wantedLoad - _load) * rate * ControlLength;
  _sinceRelease = controls.load > 0.5f ? 0 : _sinceRelease + ControlLength;
}

void EngineSynthesizer::OpenUp() {
  // The resonances sound higher when the engine works hard. Factors of their pitch:
  constexpr float UnstrainedPitch = 0.62f;      // pitch factor of resonances if `strain` is 0
  constexpr float StrainedPitch = 1.32f;        // pitch factor of resonances if `strain` is 1
  constexpr float PitchFollowTime = 0.5f;       // delay with which the pitch follows `strain`, s
  constexpr float LeastAudibleChange = 0.003f;  // ignores smaller changes of the pitch factor
  const float wanted = Lerp(UnstrainedPitch, StrainedPitch, controls.strain);
  const float opening =
      _opening > 0 ? Lerp(_opening, wanted, ControlLength / PitchFollowTime) : wanted;
  if (std::abs(opening - _tuned) > LeastAudibleChange) {
    _tuned = opening;
    for (int i = 0; i < 2; ++i)
      _resonances[i].Tune(_character.resonances[i].frequency * opening,
                          _character.resonances[i].quality);
    _intake.Tune(_character.intake.frequency * opening, _character.intake.quality);
  }
  _opening = opening;
}

void EngineSynthesizer::TurnCrank() {
  const auto& c = _character;
  const float x = (_rpm - IdleRpm) / (TopRpm - IdleRpm);
  const float speedEffect = Clamp((controls.speed - 90) / 30, -1, 1);
  float target = c.idle + x * (c.red * controls.pitch - c.idle) * (1 + 0.05f * x * speedEffect);

  // The revs of an idling engine rise and fall a little at random. Each drift lasts about this
  // long, in seconds.
  constexpr float WanderTime = 0.3f;
  _idling = Clamp01((1.6f * c.idle - _crank) / (0.6f * c.idle));
  _wander += (_noise() - _wander) * ControlLength / WanderTime;
  target *= 1 + 0.5f * _idling * _wander;  // the revs vary by about 1%

  // After a gear change or a landing, the revs overshoot a little and then settle, because the
  // chain is elastic.
  constexpr float SwingFrequency = 2 * Pi * 4.5f;  // rad/s
  _crankChange +=
      (SwingFrequency * SwingFrequency * (target - _crank) - 1.2f * SwingFrequency * _crankChange) *
      ControlLength;
  _crank = std::max(_crank + _crankChange * ControlLength, 100.f);
  _cycleStep = _crank / 120 * filters::SampleLength;
}

void EngineSynthesizer::ShapePulse() {
  const auto& c = _character;
  _slowKeep = DecayOver(c.decay * std::sqrt(1000 / _crank) * (1.6f - 0.6f * _load));
  _fastKeep = DecayOver(c.rise * (3 - 2 * _load));
  // Makes the pulses of sound uneven while the engine idles or brakes.
  _scatter = c.scatter + (c.idleScatter - c.scatter) * _idling +
             (c.scatter > 0 ? 0.25f : 0) * (1 - _load) * (1 - _idling);
}

void EngineSynthesizer::SetLevel() {
  const auto& c = _character;
  const float height = Clamp01((_crank - c.idle) / (c.red - c.idle));
  const float loudness = (0.35f + 0.65f * height) * (0.45f + 0.55f * _load);
  const float leveller = std::pow(0.25f / (std::sqrt(_power) + 0.01f), 0.7f);
  // Changes the volume gradually, because sudden changes would be heard as a tone.
  _levelStep = (c.drive * leveller * loudness - _level) / filters::ControlPeriod;
  const float muffle = 2600 + 9400 * _load;  // Hz, limit of the low-pass filter
  _muffle1.Tune(muffle);
  _muffle2.factor = _muffle1.factor;
}

void EngineSynthesizer::Fire(const EngineCharacter::Firing& firing, float sampleFraction) {
  // Corrects the pulse, because it began between two samples. Without this, the engine would sound
  // out of tune.
  const float strength = firing.strength * (1 + _scatter * _noise());
  _slow += strength * (1 - sampleFraction * (1 - _slowKeep));
  _fast += strength * (1 - sampleFraction * (1 - _fastKeep));

  const bool isOverrun = _sinceRelease > 0.05f && _sinceRelease < 1.6f;
  constexpr float CrackleChance = 0.05f;
  if (isOverrun && _crank > 0.45f * _character.red && _noise() > 1 - 2 * CrackleChance)
    _crackle = 1.2f;
}

float EngineSynthesizer::Pulse() {
  const auto& firings = _character.firings;
  _cycle += _cycleStep;
  while (_nextFiring < firings.size() && firings[_nextFiring].strength > 0 &&
         _cycle >= firings[_nextFiring].angle / 720) {
    const auto& firing = firings[_nextFiring++];
    Fire(firing, (_cycle - firing.angle / 720) / _cycleStep);
  }
  if (_cycle >= 1) {
    _cycle -= 1;
    _nextFiring = 0;
    if (firings[0].strength > 0) Fire(firings[_nextFiring++], _cycle / _cycleStep);
  }
  const float pulse = _slow - _fast;
  _slow *= _slowKeep;
  _fast *= _fastKeep;
  return pulse;
}

void EngineSynthesizer::Add(std::span<float> samples) {
  using filters::SineOfTurns;
  const auto& c = _character;
  static const float crackleKeep = DecayOver(6);
  constexpr float PowerRate = filters::SampleLength / 0.3f;

  for (float& out : samples) {
    if (_untilControl-- == 0) {
      Control();
      _untilControl = filters::ControlPeriod - 1;
    }
    const float pulse = Pulse();
    const float noise = _noise();
    const float hiss = 1 + c.noise * noise;
    _crackle *= crackleKeep;

    // Sends the pulse through the exhaust pipe. The open end reflects a muffled copy.
    _pipeEnd += c.brightness * (_pipe[(_pipePlace - _pipeLength) % _pipe.size()] - _pipeEnd);
    const float exhaust = pulse * hiss + _crackle * noise - c.reflection * _pipeEnd;
    _pipe[_pipePlace++ % _pipe.size()] = exhaust;

    float sound = 0.35f * exhaust + c.air * (exhaust - _body(exhaust));
    for (int i = 0; i < 2; ++i) sound += c.resonances[i].strength * _resonances[i](exhaust);

    const float breath = pulse * (0.6f + 1.6f * c.noise * noise) + 0.02f * noise;
    sound += _load * c.intake.strength * _intake(breath);

    _whineTurn += 2 * _cycleStep;
    if (_whineTurn >= WhinePeriod) _whineTurn -= WhinePeriod;
    sound += c.whine * SineOfTurns(c.whineTurns * _whineTurn +
                                   c.wobble * SineOfTurns(c.wobbleTurns * _whineTurn));

    sound -= _steady(sound);
    _power += (sound * sound - _power) * PowerRate;
    _level += _levelStep;
    const float driven = _level * sound;
    out += _muffle2(_muffle1(EngineVolume * c.gain * driven / (1 + std::abs(driven))));
  }
}

}  // namespace engine
