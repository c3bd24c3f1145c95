#include "engine/audio/openal_output.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
#include <dlfcn.h>

#include <algorithm>
#include <cstdlib>

namespace engine {

/// A computed sound and its queue of blocks. The queue is short, so that the player hears the
/// result of each action at once.
struct OpenAlOutput::Feed {
  static constexpr int BufferCount = 4;
  static constexpr int RecentCount = 2048;

  unsigned source = 0;
  std::shared_ptr<AudioStream> stream;
  std::vector<unsigned> buffers, idle;
  std::vector<float> samples;
  std::array<float, RecentCount> recent{};
  unsigned recentPlace = 0;
  bool hasEnded = false;
  bool isPaused = false;
};

namespace {

// The library plays sounds with one channel too quietly, by this factor. To correct this, the
// listener amplifies all sounds, and sounds with two channels are made quieter.
constexpr float MonoGain = 0.842f;

void IgnoreMessage(const char*, int, const char*, int, const char*, ...) {}

/// Hides messages of the sound libraries, because a missing sound card is no error for the player.
void HushLibraries() {
  setenv("ALSOFT_LOGLEVEL", "0", 0);
  using Handler = void (*)(const char*, int, const char*, int, const char*, ...);
  if (void* alsa = dlopen("libasound.so.2", RTLD_LAZY))
    if (auto set = reinterpret_cast<int (*)(Handler)>(dlsym(alsa, "snd_lib_error_set_handler")))
      set(IgnoreMessage);
}

}  // namespace

std::unique_ptr<OpenAlOutput> OpenAlOutput::Open(bool intoMemory) {
  HushLibraries();
  ALCdevice* device = intoMemory ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
  if (!device) return nullptr;
  std::vector<ALCint> wishes{ALC_FREQUENCY, AudioStream::SampleRate, ALC_HRTF_SOFT,
                             ALC_FALSE,     ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE};
  if (intoMemory)
    wishes.insert(wishes.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT});
  wishes.push_back(0);
  ALCcontext* context = alcCreateContext(device, wishes.data());
  if (!context || !alcMakeContextCurrent(context)) {
    if (context) alcDestroyContext(context);
    alcCloseDevice(device);
    return nullptr;
  }
  return std::unique_ptr<OpenAlOutput>(new OpenAlOutput(device, context, intoMemory));
}

OpenAlOutput::OpenAlOutput(ALCdevice* device, ALCcontext* context, bool isMemory)
    : _device(device), _context(context), _isMemory(isMemory) {
  alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
  alDopplerFactor(0);  // the mixer computes the Doppler effect itself
  alGenFilters(1, &_filter);
  alFilteri(_filter, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
  if (!_isMemory)
    _feeder = std::thread([this] {
      while (!_isClosing) {
        FeedAll();
        std::this_thread::sleep_for(std::chrono::milliseconds(4));
      }
    });
}

OpenAlOutput::~OpenAlOutput() {
  _isClosing = true;
  if (_feeder.joinable()) _feeder.join();
  _feeds.clear();
  for (const AudioClip& clip : _buffered) clip.GetData()->buffer = 0;
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(_context);  // also deletes all sources
  alcCloseDevice(_device);      // also deletes all buffers
}

bool OpenAlOutput::IsConnected() const {
  if (!alcIsExtensionPresent(_device, "ALC_EXT_disconnect")) return true;
  ALCint isConnected = ALC_TRUE;
  alcGetIntegerv(_device, ALC_CONNECTED, 1, &isConnected);
  return isConnected;
}

unsigned OpenAlOutput::NewSource() {
  unsigned source = 0;
  alGetError();
  alGenSources(1, &source);
  return alGetError() == AL_NO_ERROR ? source : 0;
}

unsigned OpenAlOutput::BufferOf(const AudioClip& clip) {
  AudioClip::Data& data = *clip.GetData();
  if (!data.buffer) {
    const auto& samples = clip.Samples();
    alGenBuffers(1, &data.buffer);
    alBufferData(data.buffer, data.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16,
                 samples.data(), static_cast<ALsizei>(samples.size() * sizeof samples[0]),
                 data.rate);
    _buffered.push_back(clip);
  }
  return data.buffer;
}

unsigned OpenAlOutput::Play(const AudioClip& clip, float start, const Tuning& tuning) {
  const unsigned source = NewSource();
  if (!source) return 0;
  alSourcei(source, AL_BUFFER, static_cast<ALint>(BufferOf(clip)));
  if (clip.GetData()->channels == 2) alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
  if (start > 0) alSourcef(source, AL_SEC_OFFSET, start);
  Tune(source, tuning);  // also starts the sound
  return source;
}

unsigned OpenAlOutput::Play(std::shared_ptr<AudioStream> stream, const Tuning& tuning) {
  const unsigned source = NewSource();
  if (!source) return 0;
  if (stream->channels == 2) alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
  auto feed = std::make_unique<Feed>();
  feed->source = source;
  feed->buffers.resize(Feed::BufferCount);
  alGenBuffers(Feed::BufferCount, feed->buffers.data());
  feed->idle = feed->buffers;
  feed->stream = std::move(stream);
  {
    std::lock_guard lock(_mutex);
    _feeds.push_back(std::move(feed));
  }
  Tune(source, tuning);
  return source;
}

void OpenAlOutput::FeedAll() {
  std::lock_guard lock(_mutex);
  for (auto& feed : _feeds) FeedOne(*feed);
}

void OpenAlOutput::FeedOne(Feed& feed) {
  ALint played = 0;
  alGetSourcei(feed.source, AL_BUFFERS_PROCESSED, &played);
  for (; played > 0; --played) {
    unsigned buffer = 0;
    alSourceUnqueueBuffers(feed.source, 1, &buffer);
    feed.idle.push_back(buffer);
  }
  AudioStream& stream = *feed.stream;
  while (!feed.hasEnded && !feed.idle.empty()) {
    feed.samples.assign(size_t(stream.BlockLength()) * stream.channels, 0);
    const int frames = stream.Fill(feed.samples.data(), stream.BlockLength());
    feed.hasEnded = frames < stream.BlockLength();
    if (frames <= 0) break;
    for (int i = 0; i < frames; ++i)
      feed.recent[feed.recentPlace++ % Feed::RecentCount] =
          feed.samples[size_t(i) * stream.channels];
    alBufferData(
        feed.idle.back(), stream.channels == 1 ? AL_FORMAT_MONO_FLOAT32 : AL_FORMAT_STEREO_FLOAT32,
        feed.samples.data(), static_cast<ALsizei>(size_t(frames) * stream.channels * sizeof(float)),
        stream.Rate());
    alSourceQueueBuffers(feed.source, 1, &feed.idle.back());
    feed.idle.pop_back();
  }
  // Starts a new stream. Also restarts a stream whose queue ran empty because the computer was
  // busy.
  ALint state = 0;
  alGetSourcei(feed.source, AL_SOURCE_STATE, &state);
  if (state != AL_PLAYING && !feed.isPaused && !feed.hasEnded) alSourcePlay(feed.source);
}

void OpenAlOutput::Tune(unsigned source, const Tuning& tuning) {
  // The library limits the volume of a source to 1, but the game needs up to 4. So each source gets
  // a quarter of its volume, and SetListener makes all sounds four times as loud.
  ALfloat gainBefore = 0;
  alGetSourcef(source, AL_GAIN, &gainBefore);
  const float gain = tuning.isPaused ? 0 : tuning.gain / MostGain;
  alSourcef(source, AL_GAIN, gain * (tuning.isStereo ? MonoGain : 1));
  alSourcef(source, AL_PITCH, Clamp(tuning.pitch, 0.01f, 16));
  const bool isInSpace = tuning.reach > 0;
  alSourcei(source, AL_SOURCE_RELATIVE, isInSpace ? AL_FALSE : AL_TRUE);
  const Vector3 place = isInSpace ? tuning.place : Zero;
  alSource3f(source, AL_POSITION, place.x, place.y, -place.z);
  alSourcef(source, AL_REFERENCE_DISTANCE, isInSpace ? tuning.reach : 1);
  if (tuning.lowPass > 0) {
    // The library's filter makes all tones above 5000 Hz quieter by the same factor. Uses the
    // factor that a real low-pass filter has at 5000 Hz.
    const float ratio = 5000 / tuning.lowPass;
    alFilterf(_filter, AL_LOWPASS_GAINHF, 1 / std::sqrt(1 + std::pow(ratio, 4.f)));
    alSourcei(source, AL_DIRECT_FILTER, static_cast<ALint>(_filter));
  } else {
    alSourcei(source, AL_DIRECT_FILTER, AL_FILTER_NULL);
  }

  std::lock_guard lock(_mutex);
  const auto feed = std::find_if(_feeds.begin(), _feeds.end(),
                                 [&](const auto& feed) { return feed->source == source; });
  if (feed == _feeds.end())
    alSourcei(source, AL_LOOPING, tuning.isLooping);
  else  // tells FeedOne, which would otherwise start the paused sound again
    (*feed)->isPaused = tuning.isPaused;
  ALint state = 0;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  // Mutes the sound one frame before pausing it, to avoid a click.
  if (tuning.isPaused && state == AL_PLAYING && gainBefore == 0 && _played > 0)
    alSourcePause(source);
  if (!tuning.isPaused && (state == AL_PAUSED || state == AL_INITIAL)) alSourcePlay(source);
}

void OpenAlOutput::Stop(unsigned source) {
  _ending.push_back({.source = source, .isFading = true});
}

void OpenAlOutput::Release(unsigned source) {
  std::lock_guard lock(_mutex);
  alSourceStop(source);
  alSourcei(source, AL_BUFFER, 0);  // releases the queued buffers
  alDeleteSources(1, &source);
  std::erase_if(_feeds, [&](auto& feed) {
    if (feed->source != source) return false;
    alDeleteBuffers(static_cast<ALsizei>(feed->buffers.size()), feed->buffers.data());
    return true;
  });
}

void OpenAlOutput::SetListener(const Pose& ears, float volume) {
  const Vector3 ahead = ears.rotation * Forward, up = ears.rotation * Up;
  const float facing[] = {ahead.x, ahead.y, -ahead.z, up.x, up.y, -up.z};
  alListener3f(AL_POSITION, ears.position.x, ears.position.y, -ears.position.z);
  alListenerfv(AL_ORIENTATION, facing);
  alListenerf(AL_GAIN, _isPaused ? 0 : volume * MostGain / MonoGain);
}

void OpenAlOutput::SetPaused(bool isPaused) {
  // After a pause begins, the device still runs for this time, so that all sounds can fade out, ns.
  constexpr int64_t FadeTime = 100'000'000;
  if (isPaused == _isPaused) return;
  if (_isStopped && !_isMemory) alcDeviceResumeSOFT(_device);
  _isPaused = isPaused;
  _isStopped = false;
  _stopsAt = Played() + FadeTime;
}

/// Returns how much the device has played, in nanoseconds.
int64_t OpenAlOutput::Played() const {
  ALCint64SOFT played = 0;
  alcGetInteger64vSOFT(_device, ALC_DEVICE_CLOCK_SOFT, 1, &played);
  return played;
}

void OpenAlOutput::BeginFrame() {
  _played = Played() - _playedBefore;
  alDeferUpdatesSOFT();
}

void OpenAlOutput::EndFrame() {
  // The volume of a stopped sound halves in this time. So the sound fades out in 0.15 s.
  constexpr float HalvingTime = 1e9f / 60;  // ns
  constexpr float Inaudible = 0.002f;
  alProcessUpdatesSOFT();
  _playedBefore = Played();
  if (_isPaused && !_isStopped && _playedBefore >= _stopsAt) {
    _isStopped = true;
    if (!_isMemory) alcDevicePauseSOFT(_device);
  }
  const float keptGain = std::exp2(-std::min(static_cast<float>(_played) / HalvingTime, 1.f));
  std::erase_if(_ending, [&](Ending& ending) {
    ALint state = 0;
    alGetSourcei(ending.source, AL_SOURCE_STATE, &state);
    ALfloat gain = 0;
    alGetSourcef(ending.source, AL_GAIN, &gain);
    if (ending.isFading) alSourcef(ending.source, AL_GAIN, gain * keptGain);
    const bool isHeard = state == AL_PLAYING && !_isStopped;
    if (isHeard && (!ending.isFading || gain > Inaudible)) return false;
    Release(ending.source);
    return true;
  });
}

void OpenAlOutput::Render(int frames, std::vector<float>& recording) {
  if (_isStopped) return recording.resize(recording.size() + size_t(frames) * 2);
  // Number of samples to render at once. The queue of a computed sound (see Feed) must hold more.
  constexpr int FramesAtOnce = 240;
  while (frames > 0) {
    const int count = std::min(frames, FramesAtOnce);
    FeedAll();
    recording.resize(recording.size() + size_t(count) * 2);
    alcRenderSamplesSOFT(_device, recording.data() + recording.size() - size_t(count) * 2, count);
    frames -= count;
  }
}

void OpenAlOutput::ReadRecent(unsigned source, std::span<float> samples) {
  std::lock_guard lock(_mutex);
  for (const auto& feed : _feeds)
    if (feed->source == source)
      for (size_t i = 0; i < samples.size(); ++i)
        samples[i] += feed->recent[(feed->recentPlace - samples.size() + i) % Feed::RecentCount];
}

}  // namespace engine
