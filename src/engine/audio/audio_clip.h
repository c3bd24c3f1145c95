// A sound from a file. Clips are cheap to copy, and each file is read only once. Another thread
// reads it as soon as a clip names it, so name sounds before they are needed.
//
//   source.clip = "sounds/Click.ogg";          // under assets/
//
// A missing or damaged file is logged once. Its clip has a length of 0 and makes no sound.
#pragma once
#include <future>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class AudioClip {
 public:
  /// Longer sounds are not kept in memory. They are decoded while they play.
  static constexpr float LongestInMemory = 20;  // s

  AudioClip() = default;
  AudioClip(const char* path) : AudioClip(std::string(path)) {}
  AudioClip(const std::string& path);
  /// Creates a clip with one channel from computed samples, 48,000 for each second.
  static AudioClip FromSamples(std::string name, const std::vector<float>& samples);

  /// True if the clip contains sound.
  explicit operator bool() const { return Length() > 0; }
  bool operator==(const AudioClip&) const = default;
  float Length() const;  // returns the length in seconds
  const std::string& Path() const;

  // --- used by the mixer
  struct Data {
    std::string path;
    std::string file;
    int rate = 0, channels = 0, frames = 0;
    std::vector<short> samples;  // left and right in turn; empty until first used
    unsigned buffer = 0;         // number of the OpenAL buffer with a copy of the samples
    // Reads the file and returns an error, or an empty text. Must be the last member, because it
    // fills in the others.
    std::future<std::string> reading;

    float Length() const { return rate ? float(frames) / rate : 0; }
  };
  /// Returns the samples. Decodes them at the first call.
  const std::vector<short>& Samples() const;
  bool IsLong() const { return Length() > LongestInMemory; }
  /// Waits until the file has been read.
  Data* GetData() const;

 private:
  std::shared_ptr<Data> _data;
};

}  // namespace engine
