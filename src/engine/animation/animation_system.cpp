/*
 * Writes the motion of animators and solvers into the scene for one frame and takes it out again.
 * Each change goes into `_moved` together with the value it replaced, and PutHome restores the
 * scene from that list. Animate restores everything, advances the animators and applies their
 * channels; SolvePoses then runs the solver steps on top. Around physics, only targets whose mover
 * hides its motion from updates are restored.
 */
#include "engine/animation/animation_system.h"

#include "engine/animation/animator.h"
#include "engine/log.h"

namespace engine {

PoseSolver::PoseSolver() {
  world.System<AnimationSystem>()._solvers.push_back(this);
}

PoseSolver::~PoseSolver() {
  std::erase(world.System<AnimationSystem>()._solvers, this);
}

void AnimationSystem::Animate() {
  PutHome(false);
  for (size_t i = 0; i < _animators.size(); ++i) {  // not a range-for: Advance may add animators
    Animator& animator = *_animators[i];
    if (!animator.IsActive()) continue;
    animator.Advance(animator.realTime ? Time::RealDelta() : Time::Delta());
  }
  MoveAll();
}

void AnimationSystem::SolvePoses() {
  // A state that began after Animate has not reached the scene yet. All motion is taken out and
  // applied again, so that solvers see the new pose.
  if (_isStale) {
    PutHome(false);
    MoveAll();
  }
  for (const auto step : {&PoseSolver::SolvePose, &PoseSolver::PlaceInPicture,
                          &PoseSolver::AddMotion, &PoseSolver::MoveCamera, &PoseSolver::PlaceWords})
    CallSolvers(step);
}

void AnimationSystem::CallSolvers(void (PoseSolver::*step)()) {
  for (size_t i = 0; i < _solvers.size(); ++i) {
    PoseSolver& solver = *_solvers[i];
    if (!solver.IsActive()) continue;
    try {
      (solver.*step)();
    } catch (const std::exception& error) {
      log::Error("{} could not pose '{}': {}", solver.ClassName(), solver.object.Path(),
                 error.what());
    }
  }
}

void AnimationSystem::MoveInPicture(SceneObject& object, const Shift& shift) {
  detail::Part parts[detail::MostParts];
  const int count = shift.Parts(parts);
  const detail::Target target = detail::TargetOf(object);
  for (const detail::Part& part : std::span(parts, count)) {
    Moved& moved = _moved.emplace_back(target, part.property);
    target.mover->move(target.thing, part.property, part.distance, moved.kept);
  }
}

void AnimationSystem::MoveAll() {
  _isStale = false;
  for (Animator* animator : _animators) {
    if (!animator->IsActive()) continue;
    for (const Animator::Channel& channel : animator->_channels) {
      if (channel.now.IsNone() || !channel.target.handle.IsAlive()) continue;
      Moved& moved = _moved.emplace_back(channel.target, channel.property);
      channel.target.mover->move(channel.target.thing, channel.property, channel.now, moved.kept);
    }
  }
}

/// Restores the values that animators have changed, the newest change first, because two animators
/// may have changed the same value.
void AnimationSystem::PutHome(bool onlyScene) {
  // If 5 was moved to 7 and then to 9, the list keeps 5 and 7. Going backwards restores 7, then 5;
  // going forwards would leave 7.
  for (size_t i = _moved.size(); i-- > 0;) {
    const Moved& moved = _moved[i];
    if (onlyScene && !moved.target.mover->hidesMotionFromUpdates) continue;
    if (moved.target.handle.IsAlive())
      moved.target.mover->goHome(moved.target.thing, moved.property, moved.kept);
  }
  // Drops what the loop has handled, including entries whose target is no longer alive.
  std::erase_if(_moved, [&](const Moved& moved) {
    return !onlyScene || moved.target.mover->hidesMotionFromUpdates;
  });
}

}  // namespace engine
