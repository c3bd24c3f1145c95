// Sound that is computed while it plays: an engine, the wind, or music read from a file.
#pragma once
namespace engine {

class AudioStream {
 public:
  static constexpr int SampleRate = 48000;

  /// A sound with one channel has a position in the scene. A sound with two channels plays left and
  /// right.
  explicit AudioStream(int channels = 1) : channels(channels) {}
  virtual ~AudioStream() = default;

  /// Computes the next `frames` frames. A frame has one value for each channel, from -1 to 1.
  /// Returns the number of frames written. If that is less than `frames`, the sound ends. Runs on
  /// the sound thread, so it must not use the scene.
  virtual int Fill(float* samples, int frames) = 0;

  virtual int Rate() const { return SampleRate; }
  /// Returns the length of a block, which is the number of frames computed at a time. Up to four
  /// blocks wait in the queue. With short blocks the sound reacts faster. With long blocks gaps are
  /// less likely.
  virtual int BlockLength() const { return 480; }

  const int channels;
};

}  // namespace engine
