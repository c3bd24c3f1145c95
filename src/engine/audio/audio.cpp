#include "engine/audio/audio.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <utility>

#include <fmt/core.h>

#include "engine/audio/clip_stream.h"
#include "engine/audio/openal_output.h"
#include "engine/audio/speaker.h"
#include "engine/audio/spectrum.h"
#include "engine/log.h"
#include "engine/scene/time.h"

namespace engine {
namespace {

/// A sound that plays.
struct Voice {
  const Speaker* speaker;
  AudioClip clip;
  std::shared_ptr<AudioStream> stream;  // set for computed sounds and long clips
  double elapsed = 0;                   // current position in the clip, s
  double start = 0;                     // position at which the output started the clip, s
  float factor = 1;
  bool isOneShot = false;
  bool isPaused = false;
  bool isHanded = false;  // true once the sound was passed to the output
  unsigned source = 0;    // number of the sound in the output; 0 if the sound is not audible
  std::optional<float> distance;  // m from the listener in the last frame
  std::optional<float> leaving;   // m/s; positive if the sound moves away from the listener
};

struct Mixer {
  float volume = 1;
  bool isPaused = false;
  Pose ears;
  bool isMirrored = false;
  std::vector<std::pair<std::string, std::unique_ptr<MixerGroup>>> groups;
  std::vector<Voice> voices;
  std::unique_ptr<OpenAlOutput> output;
  std::vector<float> recording;
  bool isRecording = false;
  bool wantsCard = false;  // true if sounds play through a sound card, as soon as there is one
  double cardChecked = 0;  // time of the last search for a sound card, s
  double now = 0, updated = 0;
  double unrecorded = 0;  // time that is not recorded yet, less than one sample
};

// The mixer is never destroyed, because static objects may still use it when the program ends.
Mixer& mixer = *new Mixer;

void ForgetEnded() {
  std::erase_if(mixer.voices, [](const Voice& voice) { return !voice.speaker; });
}

/// Ends sounds that have reached their end. Also runs in the middle of a frame, so that code that
/// asks whether a sound plays gets the right answer.
void PassTime() {
  const double passed = Time::RealNow() - mixer.now;
  mixer.now = Time::RealNow();
  if (mixer.isPaused || passed <= 0) return;
  for (Voice& voice : mixer.voices) {
    if (voice.isPaused || !voice.clip) continue;
    voice.elapsed += passed * Clamp(voice.speaker->pitch, 0.01f, 16);
    const double length = voice.clip.Length();
    if (voice.elapsed < length) continue;
    if (voice.speaker->loop && !voice.isOneShot) {
      voice.elapsed = std::fmod(voice.elapsed, length);
    } else {
      if (voice.source) mixer.output->LetEnd(voice.source);
      voice.speaker = nullptr;
    }
  }
  ForgetEnded();
}

/// Closes the output. Sounds go on silently. The next output continues them at the right position.
void Silence() {
  PassTime();
  for (Voice& voice : mixer.voices) {
    voice.start = voice.elapsed;
    voice.isHanded = false;
    voice.source = 0;
  }
  mixer.output.reset();
}

/// While there is no sound card, looks for one from time to time. The player may plug in headphones
/// later.
void LookAfterCard() {
  constexpr double CardCheckInterval = 2;  // s between two searches for the sound card
  if (!mixer.wantsCard || mixer.now - mixer.cardChecked < CardCheckInterval) return;
  mixer.cardChecked = mixer.now;
  if (mixer.output && mixer.output->IsConnected()) return;
  if (mixer.output) log::Info("the sound card is gone");
  Silence();
  mixer.output = OpenAlOutput::Open(false);
  if (!mixer.output) return;
  log::Info("there is a sound card now");
  if (mixer.isPaused) mixer.output->SetPaused(true);
}

/// Applies the Doppler effect: sounds that come closer get a higher pitch, and sounds that move
/// away get a lower pitch.
void HearMotion(Voice& voice, float seconds) {
  constexpr float JumpSpeed = 250;  // m/s; if a sound seems faster, the camera has jumped
  constexpr float FollowRate = 20;  // how fast the pitch follows a change of speed, 1/s
  const float distance = Distance(voice.speaker->Place(), mixer.ears.position);
  const float before = voice.distance.value_or(distance);
  const float speed = (distance - before) / seconds;
  if (voice.distance && std::abs(speed) < JumpSpeed)
    voice.leaving = Lerp(voice.leaving.value_or(speed), speed, FollowRate * seconds);
  voice.distance = distance;
}

OpenAlOutput::Tuning TuningOf(const Voice& voice) {
  const Speaker& speaker = *voice.speaker;
  OpenAlOutput::Tuning tuning;
  tuning.gain = speaker.isMuted ? 0 : Clamp01(speaker.volume) * std::max(voice.factor, 0.f);
  tuning.pitch = speaker.pitch;
  tuning.isStereo = (voice.clip ? voice.clip.GetData()->channels : voice.stream->channels) == 2;
  tuning.isLooping = speaker.loop && !voice.isOneShot;
  tuning.isPaused = voice.isPaused;
  if (speaker.group) {
    tuning.gain *= speaker.group->Gain();
    if (speaker.group->lowPass < MixerGroup::Open) tuning.lowPass = speaker.group->lowPass;
  }
  tuning.reach = speaker.reach;
  if (speaker.reach > 0) tuning.place = speaker.Place();
  constexpr float SpeedOfSound = 343;  // m/s
  tuning.pitch *= 1 - voice.leaving.value_or(0) / SpeedOfSound;
  return tuning;
}

/// Passes a new sound to the output.
void Hand(Voice& voice) {
  voice.isHanded = true;
  const auto tuning = TuningOf(voice);
  if (voice.clip && voice.clip.IsLong())
    voice.stream = std::make_shared<ClipStream>(voice.clip, voice.start, tuning.isLooping);
  voice.source = voice.stream
                     ? mixer.output->Play(voice.stream, tuning)
                     : mixer.output->Play(voice.clip, static_cast<float>(voice.start), tuning);
}

void End(Voice& voice) {
  if (voice.source) mixer.output->Stop(voice.source);
  voice.speaker = nullptr;
}

/// Returns the long sound that a speaker plays, or null if there is none. Short sounds do not count
/// (see Speaker::PlayOneShot).
Voice* MainVoice(const Speaker& speaker) {
  for (Voice& voice : mixer.voices)
    if (voice.speaker == &speaker && !voice.isOneShot) return &voice;
  return nullptr;
}

}  // namespace

float& MixerGroup::operator[](std::string_view parameter) {
  if (parameter == "ResVolume") return volume;
  if (parameter == "ResLowpass") return lowPass;
  throw std::invalid_argument(
      fmt::format("a mixer group has \"ResVolume\" and \"ResLowpass\", not \"{}\"", parameter));
}

float MixerGroup::Gain() const {
  return std::pow(10.f, volume / 20);
}

// --- functions for all sounds together

namespace audio {

bool Open(Output output) {
  // Closes the output before the program ends. This stops the sound thread.
  static const struct LastOne {
    ~LastOne() { Close(); }
  } lastOne;
  Close();
  mixer.updated = mixer.cardChecked = mixer.now;
  mixer.isRecording = output == Output::Memory;
  if (output != Output::None) mixer.output = OpenAlOutput::Open(mixer.isRecording);
  mixer.wantsCard = output == Output::SoundCard;
  if (!mixer.output && output != Output::None) log::Info("no sound card: the game stays silent");
  if (mixer.output && mixer.isPaused) mixer.output->SetPaused(true);
  return mixer.output != nullptr;
}

void Close() {
  Silence();
  mixer.wantsCard = false;
  mixer.recording.clear();
  mixer.unrecorded = 0;
}

bool HasOutput() {
  return mixer.output != nullptr;
}

void Update() {
  PassTime();
  // Seconds since the last update. PassTime may have run several times since then.
  const double passed = mixer.now - mixer.updated;
  mixer.updated = mixer.now;
  LookAfterCard();
  if (!mixer.output) return;
  mixer.output->BeginFrame();
  // Swaps left and right for a mirrored image by turning the listener upside down.
  Pose ears = mixer.ears;
  if (mixer.isMirrored) ears.rotation = ears.rotation * FromEuler(0, 0, 180);
  mixer.output->SetListener(ears, mixer.volume);
  for (Voice& voice : mixer.voices) {
    if (voice.speaker->reach > 0 && passed > 0) HearMotion(voice, static_cast<float>(passed));
    if (!voice.isHanded)
      Hand(voice);
    else if (voice.source)
      mixer.output->Tune(voice.source, TuningOf(voice));
  }
  mixer.output->EndFrame();
  if (!mixer.isRecording) return;
  mixer.unrecorded += std::max(passed, 0.0) * AudioStream::SampleRate;
  const int frames = static_cast<int>(mixer.unrecorded + 0.5);
  mixer.unrecorded -= frames;
  mixer.output->Render(frames, mixer.recording);
}

void SetVolume(float volume) {
  mixer.volume = Clamp01(volume);
}
float Volume() {
  return mixer.volume;
}

void SetPaused(bool isPaused) {
  PassTime();
  mixer.isPaused = isPaused;
  if (mixer.output) mixer.output->SetPaused(isPaused);
}
bool IsPaused() {
  return mixer.isPaused;
}

void SetListener(const Pose& ears) {
  mixer.ears = ears;
}
void SetMirrored(bool isMirrored) {
  mixer.isMirrored = isMirrored;
}

MixerGroup& Group(std::string_view name) {
  for (auto& [known, group] : mixer.groups)
    if (known == name) return *group;
  return *mixer.groups.emplace_back(name, std::make_unique<MixerGroup>()).second;
}

std::vector<float> TakeRecording() {
  return std::exchange(mixer.recording, {});
}

}  // namespace audio

// --- functions of a Speaker

Speaker::~Speaker() {
  Stop();
}

void Speaker::Play(float start) {
  if (!MayPlay()) return;
  PassTime();
  Voice* voice = MainVoice(*this);
  if (voice && voice->isPaused && voice->clip == clip) {
    voice->isPaused = false;
    return;
  }
  if (voice) End(*voice);
  ForgetEnded();
  if (!clip || (mixer.isPaused && !loop)) return;
  start = std::max(start, 0.f);
  mixer.voices.push_back({.speaker = this, .clip = clip, .elapsed = start, .start = start});
}

void Speaker::Play(std::shared_ptr<AudioStream> stream) {
  if (!MayPlay()) return;
  PassTime();
  if (Voice* voice = MainVoice(*this)) End(*voice);
  ForgetEnded();
  mixer.voices.push_back({.speaker = this, .stream = std::move(stream)});
}

void Speaker::PlayOneShot(const AudioClip& clip, float factor) {
  if (!MayPlay()) return;
  PassTime();
  if (!clip || mixer.isPaused) return;
  mixer.voices.push_back({.speaker = this, .clip = clip, .factor = factor, .isOneShot = true});
}

void Speaker::Pause() {
  PassTime();
  for (Voice& voice : mixer.voices)
    if (voice.speaker == this) voice.isPaused = true;
}

void Speaker::Stop() {
  for (Voice& voice : mixer.voices)
    if (voice.speaker == this) End(voice);
  ForgetEnded();
}

bool Speaker::IsPlaying() const {
  PassTime();
  return std::ranges::any_of(mixer.voices, [this](const Voice& voice) {
    return voice.speaker == this && !voice.isPaused;
  });
}

void Speaker::ReadSpectrum(std::span<float> steps) const {
  PassTime();
  std::vector<float> samples(steps.size() * 2);
  for (const Voice& voice : mixer.voices) {
    if (voice.speaker != this || voice.isPaused || mixer.isPaused) continue;
    if (voice.stream) {
      if (voice.source) mixer.output->ReadRecent(voice.source, samples);
      continue;
    }
    if (voice.clip.IsLong()) continue;
    const auto& clip = voice.clip.Samples();
    const AudioClip::Data& data = *voice.clip.GetData();
    const auto now = static_cast<int64_t>(voice.elapsed * data.rate);
    for (size_t i = 0; i < samples.size(); ++i) {
      const int64_t frame = now - static_cast<int64_t>(samples.size() - i);
      if (frame >= 0 && frame < data.frames)
        samples[i] += voice.factor * clip[size_t(frame) * data.channels] / 32768.f;
    }
  }
  for (float& sample : samples) sample *= Clamp01(volume);
  SpectrumOf(samples, steps);
}

}  // namespace engine
