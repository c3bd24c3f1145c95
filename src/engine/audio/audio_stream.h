// Sound that is computed while it plays: an engine, the wind, or music read from a file.
#pragma once
namespace engine {

class AudioStream {
 public:
  static constexpr int SampleRate = 48000;

  /// One channel is heard from a position in the scene. Two channels are left and right.
  explicit AudioStream(int channels = 1) : channels(channels) {}
  virtual ~AudioStream() = default;

  /// Writes the next `frames` frames (`channels` values each, -1 to 1) and returns how many it
  /// wrote. Fewer than `frames` ends the sound. Runs on the sound thread, so it must not use the
  /// scene.
  virtual int Fill(float* samples, int frames) = 0;

  virtual int Rate() const { return SampleRate; }
  /// Frames computed at a time. Up to four blocks wait in the queue. Short blocks react faster,
  /// long ones are safer against gaps.
  virtual int BlockLength() const { return 480; }

  const int channels;
};

}  // namespace engine
