/*
 * Passes the calls of a component on to its animator. Connect must come first: it stores the
 * animator and gives it the expected names. Connect and AsksPlaying accept an empty reference, but
 * the other methods need an animator.
 */
#include "engine/animation/animation.h"

#include "engine/animation/animator.h"

namespace engine::detail {

void AnimationBase::Connect(Ref<Animator> animator, std::span<const std::string_view> names) {
  _animator = animator;
  if (_animator) _animator->Expect(names);
}

void AnimationBase::Stop() {
  _animator->Stop();
}
void AnimationBase::SetSpeed(float speed) {
  _animator->speed = speed;
}
void AnimationBase::PlayState(std::string_view state) {
  _animator->Play(state);
}
void AnimationBase::Set(std::string_view value, float number) {
  _animator->Set(value, number);
}
void AnimationBase::Trigger(std::string_view value) {
  _animator->SetTrigger(value);
}
bool AnimationBase::AsksPlaying(std::string_view state) const {
  return _animator && _animator->IsPlaying(state);
}

}  // namespace engine::detail
