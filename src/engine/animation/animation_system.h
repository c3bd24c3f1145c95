// Runs all animators and pose solvers of a world. It is there by itself: world.System<…>().
#pragma once
#include <vector>

#include "engine/animation/motion.h"
#include "engine/scene/world.h"

namespace engine {

class Animator;

/// A component that puts limbs where they belong: after animators and OnLateUpdate, before drawing.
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

  std::vector<Animator*> _animators;
  std::vector<PoseSolver*> _solvers;
  std::vector<Moved> _moved;  // in this frame, in order
  bool _isStale = false;      // an animator changed its mind after Animate
};

}  // namespace engine
