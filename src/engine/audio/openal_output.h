// Plays sounds with OpenAL, through a sound card or into memory. No other file uses OpenAL.
#pragma once
#include <AL/alc.h>

#include <atomic>
#include <memory>
#include <mutex>
#include <span>
#include <thread>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_stream.h"
#include "engine/math.h"

namespace engine {

class OpenAlOutput {
 public:
  /// Highest volume factor of a sound.
  static constexpr float MostGain = 4;

  /// Opens an output. Returns null if there is no sound card.
  static std::unique_ptr<OpenAlOutput> Open(bool intoMemory);
  ~OpenAlOutput();
  /// True until the sound card is unplugged, for example USB headphones. This output then stays
  /// silent, and a new one must be opened.
  bool IsConnected() const;

  /// The current settings of one sound, such as its volume.
  struct Tuning {
    float gain = 1;
    float pitch = 1;
    float lowPass = 0;  // limit of the low-pass filter, Hz; 0: no filter
    bool isStereo = false;
    bool isLooping = false;
    bool isPaused = false;
    float reach = 0;  // m up to which the sound has full volume; 0: full volume everywhere
    Vector3 place{0, 0, 0};
  };

  /// Starts a sound. Returns the number of its source, or 0 if too many sounds are playing.
  unsigned Play(const AudioClip& clip, float start, const Tuning& tuning);
  unsigned Play(std::shared_ptr<AudioStream> stream, const Tuning& tuning);
  void Tune(unsigned source, const Tuning& tuning);
  /// Fades the sound out, to avoid a click.
  void Stop(unsigned source);
  /// Releases the source when the sound card has played the rest of the sound.
  void LetEnd(unsigned source) { _ending.push_back({.source = source}); }

  void SetListener(const Pose& ears, float volume);
  /// To pause, fades all sounds out and then stops the device. To end the pause, starts the device
  /// again.
  void SetPaused(bool isPaused);
  /// All changes between BeginFrame and EndFrame take effect together.
  void BeginFrame();
  void EndFrame();
  /// Adds the next frames to the recording: left and right samples in turn. Only works for output
  /// to memory.
  void Render(int frames, std::vector<float>& recording);

  /// Copies the latest samples of a sound's first channel to `samples`.
  void ReadRecent(unsigned source, std::span<float> samples);

 private:
  struct Feed;
  struct Ending {
    unsigned source;
    bool isFading = false;  // false if the sound plays to its end
  };

  OpenAlOutput(ALCdevice* device, ALCcontext* context, bool isMemory);
  unsigned NewSource();
  void Release(unsigned source);
  int64_t Played() const;
  unsigned BufferOf(const AudioClip& clip);
  void FeedAll();
  void FeedOne(Feed& feed);

  ALCdevice* _device;
  ALCcontext* _context;
  const bool _isMemory;
  unsigned _filter = 0;
  // How long the device has played since the last frame, ns. Can be 0: a slow computer calculates
  // several frames at once, and sounds must not end before the device has faded them out.
  int64_t _played = 0;
  int64_t _playedBefore = 0;  // value of Played() at the end of the last frame
  bool _isPaused = false, _isStopped = false;
  int64_t _stopsAt = 0;  // value of Played() at which a paused device stops
  std::vector<Ending> _ending;
  std::vector<AudioClip> _buffered;  // clips that have a copy on the device

  std::mutex _mutex;  // protects `_feeds`
  std::vector<std::unique_ptr<Feed>> _feeds;
  std::atomic<bool> _isClosing = false;
  std::thread _feeder;
};

}  // namespace engine
