// Decodes a long clip while it plays. Decoded music would take thirty times as much memory as its
// file.
#pragma once
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_stream.h"
#include "engine/audio/sound_file.h"

namespace engine {

class ClipStream : public AudioStream {
 public:
  ClipStream(const AudioClip& clip, double start, bool loops);
  int Fill(float* samples, int frames) override;
  int Rate() const override { return _file.rate; }
  int BlockLength() const override { return 4800; }

 private:
  SoundFile _file;
  const bool _loops;
};

}  // namespace engine
