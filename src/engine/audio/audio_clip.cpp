#include "engine/audio/audio_clip.h"

#include <filesystem>
#include <unordered_map>

#include "engine/audio/audio.h"
#include "engine/audio/audio_stream.h"
#include "engine/audio/sound_file.h"
#include "engine/content/resources.h"
#include "engine/log.h"

namespace engine {
namespace {

std::unordered_map<std::string, std::shared_ptr<AudioClip::Data>>& KnownClips() {
  static std::unordered_map<std::string, std::shared_ptr<AudioClip::Data>> clips;
  return clips;
}

std::filesystem::path& Folder() {
  static std::filesystem::path folder;
  return folder;
}

short ToShort(float sample) {
  return static_cast<short>(std::lround(Clamp(sample, -1, 1) * 32767));
}

}  // namespace

AudioClip::AudioClip(const std::string& path) {
  if (path.empty()) return;
  auto& known = KnownClips()[path];
  if (!known) {
    known = std::make_shared<Data>();
    known->path = path;
    known->file = path;
    try {
      if (Folder().empty()) Folder() = Resources::FindFolder();
      known->file = (Folder() / path).string();
      const SoundFile file(known->file);
      known->rate = file.rate;
      known->channels = file.channels;
      known->frames = file.frames;
    } catch (const std::exception& error) {
      log::Error("{}", error.what());
    }
  }
  _data = known;
  // Decodes short sounds while the scene is built. Decoding them during the race would cause a
  // delay.
  if (*this && !IsLong() && audio::HasOutput()) Samples();
}

AudioClip AudioClip::FromSamples(std::string name, const std::vector<float>& samples) {
  AudioClip clip;
  clip._data = std::make_shared<Data>();
  clip._data->path = std::move(name);
  clip._data->rate = AudioStream::SampleRate;
  clip._data->channels = 1;
  clip._data->frames = static_cast<int>(samples.size());
  for (float sample : samples) clip._data->samples.push_back(ToShort(sample));
  return clip;
}

float AudioClip::Length() const {
  return _data && _data->rate ? float(_data->frames) / _data->rate : 0;
}

const std::string& AudioClip::Path() const {
  static const std::string none;
  return _data ? _data->path : none;
}

const std::vector<short>& AudioClip::Samples() const {
  static const std::vector<short> none;
  if (!*this) return none;
  auto& samples = _data->samples;
  if (samples.empty()) {
    SoundFile file(_data->file);
    std::vector<float> decoded(size_t(_data->frames) * _data->channels);
    int done = 0;
    while (done < _data->frames) {
      const int count =
          file.Read(decoded.data() + size_t(done) * _data->channels, _data->frames - done);
      if (count <= 0) break;  // the rest of a damaged file stays silent
      done += count;
    }
    samples.reserve(decoded.size());
    for (float sample : decoded) samples.push_back(ToShort(sample));
  }
  return samples;
}

}  // namespace engine
