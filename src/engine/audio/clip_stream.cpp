#include "engine/audio/clip_stream.h"

namespace engine {

ClipStream::ClipStream(const AudioClip& clip, double start, bool loops)
    : AudioStream(clip.GetData()->channels), _file(clip.GetData()->file), _loops(loops) {
  if (start > 0) _file.Seek(static_cast<int>(start * _file.rate));
}

int ClipStream::Fill(float* samples, int frames) {
  int done = 0;
  // True after a jump to the start of the file. If the next read gives nothing, the file is
  // damaged.
  bool isAtStart = false;
  while (done < frames) {
    const int count = _file.Read(samples + size_t(done) * channels, frames - done);
    done += count;
    if (count > 0) {
      isAtStart = false;
      continue;
    }
    if (!_loops || isAtStart) break;
    _file.Seek(0);
    isAtStart = true;
  }
  return done;
}

}  // namespace engine
