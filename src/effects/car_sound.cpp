#include "effects/car_sound.h"

#include "bike/car_control.h"

namespace game {

using engine::Clamp01;
using engine::Time;

namespace {
// The pitch of a bike's sounds depends on this mass, in kg, divided by the bike's mass. So light
// bikes sound higher.
constexpr float ReferenceMass = 3500;
constexpr float HeadOnPause = 0.2f;   // shortest time between the sounds of two hits, s
constexpr float ScratchPause = 1.2f;  // shortest time between the sounds of two scrapes, s
constexpr std::array HeadOnClips{"sounds/Hit1.ogg", "sounds/Hit2.ogg", "sounds/Hit3.ogg"};
}  // namespace

void CarSound::OnStart() {
  _pitchFromMass = ReferenceMass / carControl->body->mass * carControl->settings.enginePitchFactor;
  if (!carControl->IsPlayer())
    for (const auto& source : object.GetAll<engine::AudioSource>()) source->reach = 6;
  PowerOn();
}

void CarSound::PowerOn() {
  PowerOff();
  _isOn = true;
  if (carControl->IsPlayer()) exterior->Play();
}

void CarSound::PowerOff() {
  _isOn = false;
  exterior->Stop();
  gravel->Stop();
}

/// Plays the sound of gravel while the bike rides on it, and fades the sound out afterwards. That
/// way, several short contacts sound like one.
void CarSound::Gravel(bool isOnGravel) {
  constexpr float Loudness = 0.22f;  // volume while the bike is on gravel
  constexpr float FadeTime = 0.5f;   // time until the sound has faded out, s
  float& volume = gravel->volume;
  volume =
      isOnGravel ? Loudness : engine::MoveTowards(volume, 0, Loudness * Time::Delta() / FadeTime);
  if (volume == 0)
    gravel->Stop();
  else if (_isOn && isOnGravel && !gravel->IsPlaying())
    gravel->Play();
}

void CarSound::ExhaustPop(float power, float pitch) {
  constexpr float HighestPitch = 3;  // without this limit, light bikes would squeak
  other->pitch = std::min(_pitchFromMass * 1.4f * pitch, HighestPitch);
  other->PlayOneShot("sounds/ExhaustPop.ogg", power);
}

void CarSound::Idle(float speed) {
  constexpr float ScreechesFrom = 55;  // speed from which tyres screech, m/s
  if (speed <= ScreechesFrom || tyres->IsPlaying()) return;
  tyres->pitch = engine::looks::Range(0.92f, 1.08f);  // a little different each time
  tyres->PlayOneShot("sounds/Chirp.ogg", 0.37f);
}

void CarSound::OnGate() {
  PlayOnce("sounds/Gate.ogg", 0.8f);
}

void CarSound::OnLost() {
  PlayOnce("sounds/Wrong.ogg", 0.8f);
}

void CarSound::AddNitro() {
  PlayOnce("sounds/NitroTaken.ogg", 2.1f);
}

/// Plays a sound at its normal pitch. The source `other` cannot do that, because ExhaustPop changes
/// the pitch of `other`.
void CarSound::PlayOnce(const char* clip, float volume) {
  gains->PlayOneShot(clip, volume);
}

void CarSound::PlayExplosion() {
  explosion->Play();
}

void CarSound::PlayNormalBrake(float speed, float share) {
  if (creakBrake->IsPlaying()) return;
  constexpr float Loudness = 0.6f;
  creakBrake->pitch = _pitchFromMass - 0.4f + engine::Lerp(0.05f, 0.25f, speed / 100);
  creakBrake->volume = Loudness / (1 + std::exp(-5 * share));
  creakBrake->Play();
}

void CarSound::EnablePlayNormalBrake() {
  creakBrake->Stop();
}

engine::AudioSource& CarSound::NextCollisionSource() {
  engine::AudioSource& source = *collisions[_currentCollisionSource];
  _currentCollisionSource = (_currentCollisionSource + 1) % CollisionSources;
  return source;
}

/// Vibrates the player's device. The vibration is much stronger and longer for hard hits.
void CarSound::Shake(float level) {
  constexpr float LongestVibration = 0.2f;  // duration after the hardest hit, s
  if (carControl->IsPlayer()) Felt(Clamp01(level * level), level * LongestVibration);
}

void CarSound::HeadOn(float level, float pitch) {
  if (Time::Now() - _lastHeadOn < HeadOnPause) return;
  _lastHeadOn = Time::Now();
  engine::AudioSource& source = NextCollisionSource();
  source.pitch = pitch;
  source.PlayOneShot(HeadOnClips[engine::looks::Range(0, int(HeadOnClips.size()))], level);
  constexpr float LeastShatterLevel = 0.9f;
  if (level > LeastShatterLevel) source.PlayOneShot("sounds/Glass.ogg");
  Shake(level);
}

void CarSound::ScratchToggle(bool isScratching) {
  if (!isScratching) {
    _lastScratch = -10;
    return;
  }
  if (Time::Now() - _lastScratch < ScratchPause) return;
  _lastScratch = Time::Now();
  engine::AudioSource& source = NextCollisionSource();
  source.pitch = 1;
  source.PlayOneShot("sounds/Scratch.ogg", 0.6f);
  Shake(0.6f);
}

void CarSound::Collision(const engine::AudioClip& clip, float level, float pitch) {
  engine::AudioSource& source = NextCollisionSource();
  source.pitch = pitch;
  source.PlayOneShot(clip, level);
  Shake(level);
}

void CarSound::Land(float secondsInAir) {
  constexpr float LongFlight = 2;  // the thud gets no louder after this many seconds in the air
  const float weight = Clamp01(secondsInAir / LongFlight);
  Collision("sounds/Thump.ogg", engine::Lerp(0.55f, 0.95f, weight), engine::Lerp(1, 0.75f, weight));
}

void CarSound::Miss() {
  PlayOnce("sounds/Whoosh.ogg", 1.8f);
}

void CarSound::Blow(float pitch) {
  engine::AudioSource& source = NextCollisionSource();
  source.pitch = pitch;
  source.PlayOneShot("sounds/Thump.ogg", 0.9f);
}

}  // namespace game
