// A sound from a file. Clips are cheap to copy, and each file is read only once.
//
//   source.clip = "sounds/Click.ogg";          // under assets/
//
// A missing or damaged file is reported once, by name. Its clip has no length and plays nothing.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace engine {

class AudioClip {
 public:
  /// Longer sounds are decoded while they play instead of being kept in memory.
  static constexpr float LongestInMemory = 20;  // s

  AudioClip() = default;
  AudioClip(const char* path) : AudioClip(std::string(path)) {}
  AudioClip(const std::string& path);
  /// Creates a mono clip from computed samples, 48,000 a second.
  static AudioClip FromSamples(std::string name, const std::vector<float>& samples);

  /// True if the clip has any sound.
  explicit operator bool() const { return _data != nullptr && Length() > 0; }
  bool operator==(const AudioClip&) const = default;
  float Length() const;  // s
  const std::string& Path() const;

  // --- for the mixer
  struct Data {
    std::string path;
    std::string file;
    int rate = 0, channels = 0, frames = 0;
    std::vector<short> samples;  // interleaved; empty until first used
    unsigned buffer = 0;         // number of its copy in OpenAL
  };
  /// Decodes the samples when first called.
  const std::vector<short>& Samples() const;
  bool IsLong() const { return Length() > LongestInMemory; }
  Data* GetData() const { return _data.get(); }

 private:
  std::shared_ptr<Data> _data;
};

}  // namespace engine
