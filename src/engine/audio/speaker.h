// Plays sounds from one place: its own clip, and any number of short sounds beside it.
#pragma once
#include <memory>
#include <span>

#include "engine/audio/audio.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_stream.h"

namespace engine {

class Speaker {
 public:
  // All of these may be changed while a sound plays.
  AudioClip clip;
  float volume = 1;  // limited to 0..1
  float pitch = 1;   // 2 is an octave higher and twice as fast
  bool loop = false;
  bool isMuted = false;
  MixerGroup* group = nullptr;
  /// Distance in metres up to which it is heard at full volume. Ten times as far away it has a
  /// tenth. 0 means the same volume everywhere.
  float reach = 0;

  Speaker() = default;
  virtual ~Speaker();
  Speaker(const Speaker&) = delete;

  /// Continues if it was paused. Otherwise starts at `start` seconds.
  void Play(float start = 0);
  /// Plays a computed sound until it ends or is stopped.
  void Play(std::shared_ptr<AudioStream> stream);
  /// Plays a clip beside other sounds. `factor` multiplies the volume and may be up to 4.
  void PlayOneShot(const AudioClip& clip, float factor = 1);
  void Pause();
  void Stop();
  bool IsPlaying() const;

  /// Measures how strong each pitch is in the current sound, in equal steps from 0 to 24,000 Hz.
  /// The number of steps must be a power of two, 1024 at most. A sine at full volume gives 1 in its
  /// step.
  void ReadSpectrum(std::span<float> steps) const;

 protected:
  /// Position in the world. Only used while a sound with a `reach` plays.
  virtual Vector3 Place() const { return Zero; }
  virtual bool MayPlay() const { return true; }

 private:
  friend class Mixer;
};

}  // namespace engine
