// The one place that speaks to OpenAL: to a sound card, or into memory.
#pragma once
#include <atomic>
#include <memory>
#include <mutex>
#include <span>
#include <thread>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_stream.h"
#include "engine/math.h"

struct ALCdevice_struct;
struct ALCcontext_struct;

namespace engine {

class OpenAlOutput {
 public:
  /// Loudest factor of a single sound.
  static constexpr float MostGain = 4;

  /// Null when there is no sound card.
  static std::unique_ptr<OpenAlOutput> Open(bool intoMemory);
  ~OpenAlOutput();

  /// How a sound is heard at this moment.
  struct Tuning {
    float gain = 1;
    float pitch = 1;
    float lowPass = 0;  // Hz; 0: none
    bool isStereo = false;
    bool isLooping = false;
    bool isPaused = false;
    float reach = 0;  // m; 0: not in space
    Vector3 place{0, 0, 0};
  };

  /// 0 if there are too many already.
  unsigned Play(const AudioClip& clip, float start, const Tuning& tuning);
  unsigned Play(std::shared_ptr<AudioStream> stream, const Tuning& tuning);
  void Tune(unsigned source, const Tuning& tuning);
  /// Within some milliseconds: a wave that is cut clicks.
  void Stop(unsigned source);
  /// It is over by the game's clock; the card may be some milliseconds behind.
  void LetEnd(unsigned source) { _ending.push_back({source, UntilOver}); }

  void SetListener(const Pose& ears, float volume);
  void SetPaused(bool isPaused);
  /// All tunings between these two are heard at once.
  void BeginFrame();
  void EndFrame();
  /// Into memory: left and right in turn.
  void Render(int frames, std::vector<float>& recording);

  /// The last samples of a stream, one channel.
  void ReadRecent(unsigned source, std::span<float> samples);

 private:
  struct Feed;
  struct Ending {
    unsigned source;
    int frames;  // still to wait
  };
  static constexpr int UntilOver = INT32_MAX;

  OpenAlOutput(ALCdevice_struct* device, ALCcontext_struct* context, bool isMemory);
  unsigned NewSource();
  void Release(unsigned source);
  unsigned BufferOf(const AudioClip& clip);
  void FeedAll();
  void FeedOne(Feed& feed);

  ALCdevice_struct* _device;
  ALCcontext_struct* _context;
  const bool _isMemory;
  unsigned _filter = 0;
  std::vector<Ending> _ending;
  std::vector<AudioClip> _buffered;  // whose copies the device holds

  std::mutex _mutex;  // guards the feeds
  std::vector<std::unique_ptr<Feed>> _feeds;
  std::atomic<bool> _isClosing = false;
  std::thread _feeder;
};

}  // namespace engine
