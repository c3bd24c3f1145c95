/*
 * Gives clips with the same path one shared record, kept in a map until the program ends. The
 * first clip with a path sets up a future that reads the file. GetData collects this future before
 * it hands out the record, and Length and Samples rely on that. Samples then decodes what the
 * reading left out.
 */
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

// Clamps first, because louder samples would not fit into a short. 1 becomes 32767, -1 becomes
// -32767 and 0.5 becomes 16384.
short ToShort(float sample) {
  return static_cast<short>(std::lround(Clamp(sample, -1, 1) * 32767));
}

void Decode(SoundFile& file, AudioClip::Data& clip) {
  std::vector<float> decoded(size_t(clip.frames) * clip.channels);
  int done = 0;
  // A read may return fewer frames than requested, so this goes on until the clip is full or
  // nothing more comes.
  while (done < clip.frames) {
    const int count = file.Read(decoded.data() + size_t(done) * clip.channels, clip.frames - done);
    if (count <= 0) break;  // the rest of a damaged file stays silent
    done += count;
  }
  clip.samples.reserve(decoded.size());
  for (float sample : decoded) clip.samples.push_back(ToShort(sample));
}

/// Reads the file of a clip. Also decodes a short sound if `isHeard`. Runs on any thread. Returns
/// an error, or an empty text.
std::string Read(AudioClip::Data& clip, bool isHeard) {
  try {
    SoundFile file(clip.file);
    clip.rate = file.rate;
    clip.channels = file.channels;
    clip.frames = file.frames;
    if (isHeard && clip.Length() <= AudioClip::LongestInMemory) Decode(file, clip);
  } catch (const std::exception& error) {
    return error.what();
  }
  return {};
}

}  // namespace

AudioClip::AudioClip(const std::string& path) {
  if (path.empty()) return;
  auto& known = KnownClips()[path];
  if (!known) {
    static const std::filesystem::path folder = Resources::FindFolder();
    known = std::make_shared<Data>();
    known->path = path;
    known->file = (folder / path).string();
    // A silent game reads the file when somebody asks for its length.
    const bool isHeard = audio::HasOutput();
    // The task gets only a reference to the record. The map keeps the record alive, even if all
    // clips with this path are gone.
    known->reading = std::async(isHeard ? std::launch::async : std::launch::deferred, Read,
                                std::ref(*known), isHeard);
  }
  _data = known;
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

AudioClip::Data* AudioClip::GetData() const {
  // A deferred read runs here, on the calling thread. get() leaves the future invalid, so an error
  // is logged once and later calls skip this. Clips from FromSamples never have a valid future.
  if (_data && _data->reading.valid())
    if (const std::string error = _data->reading.get(); !error.empty()) log::Error("{}", error);
  return _data.get();
}

float AudioClip::Length() const {
  const Data* data = GetData();
  return data ? data->Length() : 0;
}

const std::string& AudioClip::Path() const {
  static const std::string none;
  return _data ? _data->path : none;
}

const std::vector<short>& AudioClip::Samples() const {
  static const std::vector<short> none;
  // This test also waits for the reading through Length, so the samples below are no longer being
  // filled by the other thread.
  if (!*this) return none;
  if (_data->samples.empty()) {
    SoundFile file(_data->file);
    Decode(file, *_data);
  }
  return _data->samples;
}

}  // namespace engine
