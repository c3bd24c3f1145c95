// Sound that is computed while it plays: an engine, the wind, music read from its file.
#pragma once
namespace engine {

class AudioStream {
 public:
  static constexpr int SampleRate = 48000;

  /// One channel is a place in the scene, two are left and right.
  explicit AudioStream(int channels = 1) : channels(channels) {}
  virtual ~AudioStream() = default;

  /// Writes the next `frames` (times `channels` values, -1 to 1) and answers how many there were;
  /// fewer than asked for is the end. Runs on the sound thread: it may not touch the scene.
  virtual int Fill(float* samples, int frames) = 0;

  virtual int Rate() const { return SampleRate; }
  /// How much is computed at a time; up to four blocks wait. Short ones answer the game at once,
  /// long ones never run dry.
  virtual int BlockLength() const { return 480; }

  const int channels;
};

}  // namespace engine
