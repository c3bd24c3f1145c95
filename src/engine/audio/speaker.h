// Plays sounds from one position: one long sound (its clip), and any number of short sounds at the
// same time.
#pragma once
#include <memory>
#include <span>

#include "engine/audio/audio.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_stream.h"

namespace engine {

class Speaker {
 public:
  // `clip` and the values below it may be changed while a sound plays.
  AudioClip clip;
  float volume = 1;  // 0 to 1; other values are clamped
  float pitch = 1;   // 2 is an octave higher and twice as fast
  bool loop = false;
  bool isMuted = false;
  MixerGroup* group = nullptr;
  /// Distance in metres up to which the sound has full volume. At ten times this distance, the
  /// sound has a tenth of the volume. With 0, the volume is the same everywhere.
  float reach = 0;

  Speaker() = default;
  virtual ~Speaker();
  Speaker(const Speaker&) = delete;

  /// Continues a paused sound. Otherwise starts the clip at `start` seconds.
  void Play(float start = 0);
  /// Plays a computed sound until it ends or is stopped.
  void Play(std::shared_ptr<AudioStream> stream);
  /// Plays a short sound at the same time as others. `factor` multiplies the volume and may be up
  /// to 4.
  void PlayOneShot(const AudioClip& clip, float factor = 1);
  void Pause();
  void Stop();
  bool IsPlaying() const;

  /// Fills `steps` with the strength of the current sound in equal frequency bands from 0 to 24,000
  /// Hz. The number of bands must be a power of two, at most 1024. A sine at full volume gives 1 in
  /// its band.
  void ReadSpectrum(std::span<float> steps) const;

  /// Returns where in the world the sound comes from. Not used if `reach` is 0.
  virtual Vector3 Place() const { return Zero; }

 protected:
  virtual bool MayPlay() const { return true; }
};

}  // namespace engine
