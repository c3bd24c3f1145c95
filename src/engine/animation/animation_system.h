// Runs all animators and pose solvers of a world. The first call of world.System<AnimationSystem>()
// creates it.
#pragma once

#include "engine/animation/motion.h"
#include "engine/list.h"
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
  virtual void SolvePose() = 0;
};

class AnimationSystem final : public FrameSystem {
 public:
  void BeforePhysics() override { PutHome(true); }
  void AfterPhysics(float fraction) override { PutHome(true); }
  void Animate() override;
  void SolvePoses() override;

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

  List<Animator*> _animators;
  List<PoseSolver*> _solvers;
  // Values that animators have changed in this frame, oldest change first.
  List<Moved> _moved;
  bool _isStale = false;  // true if an animator has changed since the last call of Animate
};

}  // namespace engine
