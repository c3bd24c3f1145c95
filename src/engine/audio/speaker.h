// One place from which sounds come: the clip it holds, and any number of short sounds beside it.
#pragma once
#include <memory>
#include <span>

#include "engine/audio/audio.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_stream.h"

namespace engine {

class Speaker {
 public:
  // May be changed at any time, also while it plays.
  AudioClip clip;
  float volume = 1;  // what lies beyond 0 and 1 is cut off
  float pitch = 1;   // 2: an octave up and twice as fast
  bool loop = false;
  bool isMuted = false;
  MixerGroup* group = nullptr;
  /// Up to here, in metres, it is heard in full; at ten times that with a tenth. 0: everywhere
  /// alike.
  float reach = 0;

  Speaker() = default;
  virtual ~Speaker();
  Speaker(const Speaker&) = delete;

  /// Goes on where it was paused, otherwise from the beginning or `start` (s).
  void Play(float start = 0);
  /// A computed sound, until it ends by itself or is stopped.
  void Play(std::shared_ptr<AudioStream> stream);
  /// Beside whatever else plays here. `factor` comes on top of the volume and may be up to 4.
  void PlayOneShot(const AudioClip& clip, float factor = 1);
  void Pause();
  void Stop();
  bool IsPlaying() const;

  /// How much of each pitch is in the sound now: equal steps from 0 to 24,000 Hz, through a Hann
  /// window. A full sine gives 1 in its step. The number of steps is a power of two, 1024 at most.
  void ReadSpectrum(std::span<float> steps) const;

 protected:
  /// In the world; asked for only while it plays and has a reach.
  virtual Vector3 Place() const { return Zero; }
  virtual bool MayPlay() const { return true; }

 private:
  friend class Mixer;
};

}  // namespace engine
