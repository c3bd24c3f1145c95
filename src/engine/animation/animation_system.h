// Runs all animators and pose solvers of a world. The first call of world.System<AnimationSystem>()
// creates this system.
#pragma once

#include <vector>

#include "engine/animation/motion.h"
#include "engine/scene/world.h"

namespace engine {

class Animator;

/// A component that poses the limbs of a figure. It runs after the animators and OnLateUpdate, and
/// before the frame is drawn.
class PoseSolver : public Component {
 public:
  PoseSolver();
  ~PoseSolver() override;

 protected:
  friend class AnimationSystem;
  virtual void SolvePose() {}
  /// Called when all figures have their pose. Adds movement that players see but that the game must
  /// not know, such as the swaying of a rider. See AnimationSystem::MoveInPicture.
  virtual void AddMotion() {}
};

class AnimationSystem final : public FrameSystem {
 public:
  void BeforePhysics() override { PutHome(true); }
  void AfterPhysics(float fraction) override { PutHome(true); }
  void Animate() override;
  void SolvePoses() override;
  /// Moves an object until the end of this frame. Updates and physics steps see it in its place.
  /// Call this from PoseSolver::AddMotion.
  void MoveInPicture(SceneObject& object, const Shift& shift);

 private:
  friend class Animator;
  friend class PoseSolver;

  struct Moved {
    detail::Target target;
    int property;
    float kept[8];
  };

  void PutHome(bool onlyScene);
  void MoveAll();
  void CallSolvers(void (PoseSolver::*step)());

  std::vector<Animator*> _animators;
  std::vector<PoseSolver*> _solvers;
  // Values that animators have changed in this frame, oldest change first.
  std::vector<Moved> _moved;
  bool _isStale = false;  // true if an animator has changed since the last call of Animate
};

}  // namespace engine
