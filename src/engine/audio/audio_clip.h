// A sound from a file. It is copied like a number; each file is read once.
//
//   source.clip = "sounds/Click.ogg";          // under assets/
//
// A missing or damaged file is reported once, by name, and then is silence of no length.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace engine {

class AudioClip {
 public:
  /// Longer sounds are decoded while they play.
  static constexpr float LongestInMemory = 20;  // s

  AudioClip() = default;
  AudioClip(const char* path) : AudioClip(std::string(path)) {}
  AudioClip(const std::string& path);
  /// A computed sound of one channel, 48,000 samples a second.
  static AudioClip FromSamples(std::string name, const std::vector<float>& samples);

  /// Is anything to be heard?
  explicit operator bool() const { return _data != nullptr && Length() > 0; }
  bool operator==(const AudioClip&) const = default;
  float Length() const;  // s
  const std::string& Path() const;

  // For the mixer.
  struct Data {
    std::string path;
    std::string file;
    int rate = 0, channels = 0, frames = 0;
    std::vector<short> samples;  // interleaved; empty until somebody needs them
    unsigned buffer = 0;         // the sound card's copy
  };
  /// Decodes them if need be.
  const std::vector<short>& Samples() const;
  bool IsLong() const { return Length() > LongestInMemory; }
  Data* GetData() const { return _data.get(); }

 private:
  std::shared_ptr<Data> _data;
};

}  // namespace engine
