#include "engine/audio/mixer.h"

#include <algorithm>

#include "engine/audio/clip_stream.h"
#include "engine/audio/spectrum.h"
#include "engine/log.h"
#include "engine/scene/time.h"

namespace engine {

Mixer& Mixer::Get() {
  // The mixer is never destroyed, because static objects may still use it when the program ends.
  static Mixer& mixer = *new Mixer;
  return mixer;
}

bool Mixer::Open(audio::Output output) {
  // Closes the mixer before the program ends. This stops the sound thread.
  static const struct LastOne {
    ~LastOne() { Get().Close(); }
  } lastOne;
  Close();
  _updated = _now;
  _isRecording = output == audio::Output::Memory;
  if (output != audio::Output::None) _output = OpenAlOutput::Open(_isRecording);
  _hasCard = _output && !_isRecording;
  if (!_output && output != audio::Output::None) log::Info("no sound card: the game stays silent");
  if (_output && isPaused) _output->SetPaused(true);
  return _output != nullptr;
}

void Mixer::Close() {
  Silence();
  _hasCard = false;
  recording.clear();
  _unrecorded = 0;
}

/// Closes the output. Sounds go on silently. The next output continues them at the right position.
void Mixer::Silence() {
  PassTime();
  for (Voice& voice : _voices) {
    voice.start = voice.elapsed;
    voice.isHanded = false;
    voice.source = 0;
  }
  _output.reset();
}

/// Looks for a sound card again after the card was unplugged.
void Mixer::LookAfterCard() {
  constexpr double CardCheckInterval = 2;  // s between two searches for the sound card
  if (!_hasCard || _now - _cardChecked < CardCheckInterval) return;
  _cardChecked = _now;
  if (_output && _output->IsConnected()) return;
  if (_output) log::Info("the sound card is gone");
  Silence();
  _output = OpenAlOutput::Open(false);
  if (!_output) return;
  log::Info("there is a sound card again");
  if (isPaused) _output->SetPaused(true);
}

/// Ends sounds that have reached their end. Also runs in the middle of a frame, so that code that
/// asks whether a sound plays gets the right answer.
void Mixer::PassTime() {
  const double passed = Time::RealNow() - _now;
  _now = Time::RealNow();
  if (isPaused || passed <= 0) return;
  for (Voice& voice : _voices) {
    if (voice.isPaused || !voice.clip) continue;
    voice.elapsed += passed * Clamp(voice.speaker->pitch, 0.01f, 16);
    const double length = voice.clip.Length();
    if (voice.elapsed < length) continue;
    if (voice.speaker->loop && !voice.isOneShot) {
      voice.elapsed = std::fmod(voice.elapsed, length);
    } else {
      if (voice.source) _output->LetEnd(voice.source);
      voice.speaker = nullptr;
    }
  }
  std::erase_if(_voices, [](const Voice& voice) { return !voice.speaker; });
}

void Mixer::Update() {
  PassTime();
  // Seconds since the last update. PassTime may have run several times since then.
  const double passed = _now - _updated;
  _updated = _now;
  LookAfterCard();
  if (!_output) return;
  _output->BeginFrame();
  // Swaps left and right for a mirrored image by turning the listener upside down.
  _output->SetListener(
      {ears.position, isMirrored ? ears.rotation * FromEuler(0, 0, 180) : ears.rotation}, volume);
  for (Voice& voice : _voices) {
    if (voice.speaker->reach > 0 && passed > 0) HearMotion(voice, static_cast<float>(passed));
    if (!voice.isHanded)
      Hand(voice);
    else if (voice.source)
      _output->Tune(voice.source, TuningOf(voice));
  }
  _output->EndFrame();
  if (!_isRecording) return;
  _unrecorded += std::max(passed, 0.0) * AudioStream::SampleRate;
  const int frames = static_cast<int>(_unrecorded + 0.5);
  _unrecorded -= frames;
  if (isPaused)
    recording.resize(recording.size() + size_t(frames) * 2);
  else
    _output->Render(frames, recording);
}

/// Applies the Doppler effect: sounds that come closer get a higher pitch, and sounds that move
/// away get a lower pitch.
void Mixer::HearMotion(Voice& voice, float seconds) {
  constexpr float JumpSpeed = 250;  // m/s; if a sound seems faster, the camera has jumped
  constexpr float FollowRate = 20;  // how fast the pitch follows a change of speed, 1/s
  const float distance = Distance(voice.speaker->Place(), ears.position);
  const float before = voice.distance.value_or(distance);
  const float speed = (distance - before) / seconds;
  if (voice.distance && std::abs(speed) < JumpSpeed)
    voice.leaving = Lerp(voice.leaving.value_or(speed), speed, FollowRate * seconds);
  voice.distance = distance;
}

void Mixer::Hand(Voice& voice) {
  voice.isHanded = true;
  const auto tuning = TuningOf(voice);
  if (voice.clip && voice.clip.IsLong())
    voice.stream = std::make_shared<ClipStream>(voice.clip, voice.start, tuning.isLooping);
  voice.source = voice.stream ? _output->Play(voice.stream, tuning)
                              : _output->Play(voice.clip, static_cast<float>(voice.start), tuning);
}

OpenAlOutput::Tuning Mixer::TuningOf(const Voice& voice) const {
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

void Mixer::End(Voice& voice) {
  if (voice.source) _output->Stop(voice.source);
  voice.speaker = nullptr;
}

Mixer::Voice* Mixer::MainVoice(const Speaker& speaker) {
  for (Voice& voice : _voices)
    if (voice.speaker == &speaker && !voice.isOneShot) return &voice;
  return nullptr;
}

void Mixer::Play(Speaker& speaker, float start) {
  PassTime();
  Voice* voice = MainVoice(speaker);
  if (voice && voice->isPaused && voice->clip == speaker.clip) {
    voice->isPaused = false;
    return;
  }
  if (voice) {
    End(*voice);
    std::erase_if(_voices, [](const Voice& voice) { return !voice.speaker; });
  }
  if (!speaker.clip || (isPaused && !speaker.loop)) return;
  start = std::max(start, 0.f);
  _voices.push_back({.speaker = &speaker, .clip = speaker.clip, .elapsed = start, .start = start});
}

void Mixer::Play(Speaker& speaker, std::shared_ptr<AudioStream> stream) {
  PassTime();
  if (Voice* voice = MainVoice(speaker)) {
    End(*voice);
    std::erase_if(_voices, [](const Voice& voice) { return !voice.speaker; });
  }
  _voices.push_back({.speaker = &speaker, .stream = std::move(stream)});
}

void Mixer::PlayOneShot(Speaker& speaker, const AudioClip& clip, float factor) {
  PassTime();
  if (!clip || isPaused) return;
  _voices.push_back({.speaker = &speaker, .clip = clip, .factor = factor, .isOneShot = true});
}

void Mixer::Pause(Speaker& speaker) {
  PassTime();
  for (Voice& voice : _voices)
    if (voice.speaker == &speaker) voice.isPaused = true;
}

void Mixer::Stop(const Speaker& speaker) {
  for (Voice& voice : _voices)
    if (voice.speaker == &speaker) End(voice);
  std::erase_if(_voices, [](const Voice& voice) { return !voice.speaker; });
}

bool Mixer::IsPlaying(const Speaker& speaker) {
  PassTime();
  return std::any_of(_voices.begin(), _voices.end(), [&](const Voice& voice) {
    return voice.speaker == &speaker && !voice.isPaused;
  });
}

void Mixer::SetPaused(bool paused) {
  PassTime();
  isPaused = paused;
  if (_output) _output->SetPaused(paused);
}

void Mixer::ReadSpectrum(const Speaker& speaker, std::span<float> steps) {
  PassTime();
  std::vector<float> samples(steps.size() * 2);
  for (const Voice& voice : _voices) {
    if (voice.speaker != &speaker || voice.isPaused || isPaused) continue;
    if (voice.stream) {
      if (voice.source) _output->ReadRecent(voice.source, samples);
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
  for (float& sample : samples) sample *= Clamp01(speaker.volume);
  SpectrumOf(samples, steps);
}

}  // namespace engine
