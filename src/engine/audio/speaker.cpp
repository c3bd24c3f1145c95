/*
 * Hands each request to the shared Mixer together with the speaker itself; the calls that start a
 * sound ask MayPlay first and do nothing if it refuses.
 */
#include "engine/audio/speaker.h"

#include "engine/audio/mixer.h"

namespace engine {

// Members such as `clip` still exist while Stop runs, because they are destroyed after this body.
Speaker::~Speaker() {
  Stop();
}

void Speaker::Play(float start) {
  if (MayPlay()) Mixer::Get().Play(*this, start);
}
void Speaker::Play(std::shared_ptr<AudioStream> stream) {
  if (MayPlay()) Mixer::Get().Play(*this, std::move(stream));
}
void Speaker::PlayOneShot(const AudioClip& clip, float factor) {
  if (MayPlay()) Mixer::Get().PlayOneShot(*this, clip, factor);
}
void Speaker::Pause() {
  Mixer::Get().Pause(*this);
}
void Speaker::Stop() {
  Mixer::Get().Stop(*this);
}
bool Speaker::IsPlaying() const {
  return Mixer::Get().IsPlaying(*this);
}
void Speaker::ReadSpectrum(std::span<float> steps) const {
  Mixer::Get().ReadSpectrum(*this, steps);
}

}  // namespace engine
