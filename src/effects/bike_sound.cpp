#include "effects/bike_sound.h"

#include "bike/car_control.h"
#include "bike/mind.h"
#include "bike/moto_death.h"
#include "bike/nitro.h"
#include "bike/upgrades.h"
#include "engine/device/input.h"

namespace game {

using engine::Clamp;
using engine::Lerp;
using engine::Time;

namespace {
constexpr const char* NitroStart = "sounds/NitroStart.ogg";
constexpr const char* NitroLoopClip = "sounds/NitroLoop.ogg";
constexpr const char* NitroEnd = "sounds/NitroEnd.ogg";
// The sound at the end of nitro plays at most once in this many seconds.
constexpr float NitroPause = 0.4f;
constexpr float NitroDiesDown = 0.5f;      // time in which the sound of the flame fades, s
constexpr float NitroSettleTime = 0.3f;    // time for which the revs fall after nitro, s
constexpr float NitroSettleRate = 1;       // how fast the revs fall after nitro, 1/s
constexpr float LandingSettleTime = 0.2f;  // time for which the revs fall after a landing, s
constexpr float LandingSettleRate = 1.6f;  // how fast the revs fall after a landing, 1/s
}  // namespace

// --- the gearbox

float Gearbox::Share() const {
  return engine::InverseLerp(0, static_cast<float>(_gear), _amount);
}

float Gearbox::Rpm() const {
  return Lerp(_settings->minRpm, _settings->redline * _settings->maxRpm, Share());
}

/// Shifts gears and changes the revs. Called each frame; `seconds` is the length of the frame. In
/// the last gear, the revs stop rising at a limit. Otherwise they would fall too late after a long
/// ride at full speed.
void Gearbox::Pass(float seconds, bool isThrottling) {
  const GearboxSettings& s = *_settings;
  if (Share() >= s.maxRpmShare && _gear < s.maxGear) {
    ++_gear;
  } else if (Share() <= s.minRpmShare && !isThrottling && _gear > s.minGear) {
    --_gear;
    _amount = s.maxRpmShare * static_cast<float>(_gear);
  }
  const float gear = static_cast<float>(_gear);
  _amount += isThrottling ? seconds / (s.rpmUpSensitivity * gear) : -seconds * s.rpmDownSensitivity;
  _amount = Clamp(_amount, 0, gear);
}

// --- the bike

void BikeSound::Constructor(GameService& game, engine::Input& input) {
  _game = &game;
  _input = &input;
}

bool BikeSound::IsPlayer() const {
  return carControl->IsPlayer();
}

void BikeSound::OnStart() {
  realisticEngine->maxRpm = settings.maxRpm;
  realisticEngine->SetInMixer(IsPlayer());
  TuneToUpgrades();
  if (!nitro || !IsPlayer()) return;
  nitro->UseNitroStarted.Add(this, &BikeSound::NitroStarted);
  nitro->UseNitroStopped.Add(this, &BikeSound::NitroStopped);
  carControl->SpeedZoneEntered.Add(this, &BikeSound::SpeedZoneEntered);
}

/// Fits the sound to the bike's upgrades: a strong engine sounds higher and louder than a weak one.
void BikeSound::TuneToUpgrades() {
  // Pitch and volume of a bike with 15 points of Speed.
  constexpr float UsualPitch = 1.25f, UsualVolume = 0.625f;
  const auto& upgrades = *carControl->upgrades;
  _pitch = enginePitch * Clamp(upgrades.engine_sound_pitch / UsualPitch, 0.6f, 1.2f);
  settings.rivalVolume *= Clamp(upgrades.engine_sound_volume / UsualVolume, 0.6f, 1.2f);
}

void BikeSound::OnLateUpdate() {
  if (!realisticEngine->IsOff()) UpdateRpm();
  UpdateShift();
  UpdateVolume();
  if (IsPlayer()) UpdateMixer();
  if (nitroSource && nitro && IsPlayer()) UpdateNitroSound();
  realisticEngine->pitch = _pitch * carControl->upgrades->boosts.sound;
  realisticEngine->currentSpeed = carControl->speed;
  realisticEngine->strain = _gearbox.Strain();
}

BikeSound::Ride BikeSound::HowItRides() {
  if (!_game->StabilizationAllowed) return Ride::Held;
  if (!carControl->wheelGrounded) return Ride::Air;
  if ((nitro && nitro->IsActive()) || carControl->IsInSpeedZone()) return Ride::Nitro;
  if (_last == Ride::Nitro || _last == Ride::Air) {
    const bool wasNitro = _last == Ride::Nitro;
    _settleLeft = wasNitro ? NitroSettleTime : LandingSettleTime;
    _settleRate = wasNitro ? NitroSettleRate : LandingSettleRate;
  }
  return _settleLeft > 0 ? Ride::Settling : Ride::Normal;
}

/// Returns a factor that changes the revs a little all the time. Without it, a bike at top speed
/// would sound the same for half a race.
float BikeSound::Breath() const {
  constexpr float LargestRpmChange = 0.02f;
  const float time = static_cast<float>(std::fmod(Time::Now(), 1000));
  return 1 + LargestRpmChange * _gearbox.Share() * std::sin(time * 1.7f) * std::sin(time * 0.63f);
}

void BikeSound::UpdateRpm() {
  const float delta = Time::Delta();
  float& rpm = realisticEngine->currentRpm;
  const Ride ride = HowItRides();
  if (_last == Ride::Held && ride != Ride::Held) _launchLeft = _wasHeld ? settings.launchTime : 0;
  _last = ride;
  _wasHeld = ride == Ride::Held;
  if (ride != Ride::Held) _gearbox.Pass(delta, carControl->accelerate);
  switch (ride) {
    case Ride::Held:
      return;
    case Ride::Normal:
      rpm = _launchLeft > 0 ? Lerp(rpm, _isSlowStart ? settings.minRpm : settings.maxRpm, delta)
                            : _gearbox.Rpm() * Breath();
      break;
    case Ride::Nitro: {
      const float shareBelowMax = engine::InverseLerp(settings.maxRpm, settings.minRpm, rpm);
      rpm = Lerp(rpm, 0.95f * settings.maxRpm, delta * (1 + 3 * shareBelowMax));
      break;
    }
    case Ride::Air:
      rpm = IsPlayer() && _input->IsHeld(engine::Key::Tap) ? Lerp(rpm, settings.maxRpm, delta * 5)
                                                           : Lerp(rpm, settings.minRpm, delta * 3);
      break;
    case Ride::Settling:
      rpm = Lerp(rpm, settings.minRpm, delta * _settleRate);
      _settleLeft -= delta;
      break;
  }
  _launchLeft -= delta;
}

void BikeSound::UpdateShift() {
  if (_heardGear != _gearbox.Gear() && _shiftLeft <= 0) _shiftLeft = settings.shiftTime;
  if (_shiftLeft > 0) {
    _shiftLeft -= Time::Delta();
    if (_shiftLeft <= 0) _heardGear = _gearbox.Gear();
  }
  realisticEngine->isShifting = _shiftLeft > 0;
}

/// True if the player can hear this bike. After the player's crash, rivals are silent, so that the
/// player hears the fall.
bool BikeSound::IsHeard() {
  if (!_hasVolume || Time::Scale() == 0) return false;
  const auto player = carControl->mind->PlayerBike();
  return !player || !player->Get<MotoDeath>()->IsDied();
}

void BikeSound::UpdateVolume() {
  constexpr float FadeTime = 0.3f;  // seconds in which the sound fades in or out
  const bool isHeard = IsHeard();
  if (nitroSource) nitroSource->isMuted = nitroPuffs->isMuted = !isHeard;
  const float wanted = !isHeard ? 0 : IsPlayer() ? 1 : settings.rivalVolume;
  float& volume = realisticEngine->masterVolume;
  volume = engine::MoveTowards(volume, wanted, Time::RealDelta() / FadeTime);
}

/// Makes the engine sound brighter while the throttle is open.
void BikeSound::UpdateMixer() {
  const bool isOpen = carControl->accelerate;
  engine::MixerGroup& mixer = realisticEngine->Mixer();
  const float t = Time::RealDelta() * settings.mixerRate;
  mixer.volume = Lerp(mixer.volume, isOpen ? settings.maxVolume : settings.minVolume, t);
  mixer.lowPass = Lerp(mixer.lowPass, isOpen ? settings.maxBass : settings.minBass, t);
}

/// Starts the sound of the nitro flame, unless it is still playing. Otherwise quick taps would
/// start it many times a second.
void BikeSound::NitroStarted() {
  if (!nitroSource || nitroSource->IsPlaying()) return;
  nitroSource->clip = NitroStart;
  nitroSource->loop = false;
  nitroSource->Play();
}

void BikeSound::SpeedZoneEntered() {
  if (nitroPuffs) nitroPuffs->PlayOneShot(NitroStart);
}

void BikeSound::UpdateNitroSound() {
  const bool isBurning = nitro->IsActive();
  float& volume = nitroSource->volume;
  volume = isBurning ? 1 : engine::MoveTowards(volume, 0, Time::Delta() / NitroDiesDown);
  if (volume == 0 && nitroSource->IsPlaying()) nitroSource->Stop();
  if (volume == 0 || nitroSource->IsPlaying()) return;
  nitroSource->clip = NitroLoopClip;
  nitroSource->loop = true;
  nitroSource->Play();
}

/// Plays the sound of the flame going out. Leaves it out after a short burst, because the sound of
/// the start still plays then.
void BikeSound::NitroStopped() {
  const bool wasLong = nitroSource && nitroSource->clip == NitroLoopClip;
  if (wasLong && Time::Now() - _nitroEnded >= NitroPause) nitroPuffs->PlayOneShot(NitroEnd);
  _nitroEnded = Time::Now();
}

}  // namespace game
