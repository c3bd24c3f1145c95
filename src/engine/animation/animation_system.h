// Runs all animators and pose solvers of a world. The first call of world.System<AnimationSystem>()
// creates this system.
#pragma once

#include <vector>

#include "engine/animation/motion.h"
#include "engine/scene/world.h"

namespace engine {

class Animator;

/// A component that completes the picture after the animators and OnLateUpdate, and before the
/// frame is drawn. The steps come in this order. All components finish one step before the next
/// begins.
class PoseSolver : public Component {
 public:
  PoseSolver();
  ~PoseSolver() override;

 protected:
  friend class AnimationSystem;
  /// Poses the limbs of a figure.
  virtual void SolvePose() {}
  /// Chooses where the picture shows a whole rider or vehicle, if that is not its real place. See
  /// AnimationSystem::MoveInPicture.
  virtual void PlaceInPicture() {}
  /// Adds movement that players see but that the game must not know, such as the swaying of a
  /// rider.
  virtual void AddMotion() {}
  /// Moves the camera, if its view depends on what the steps before have shown.
  virtual void MoveCamera() {}
  /// Places words beside riders.
  virtual void PlaceWords() {}
};

class AnimationSystem final : public FrameSystem {
 public:
  void BeforePhysics() override { PutHome(true); }
  void AfterPhysics(float fraction) override { PutHome(true); }
  void Animate() override;
  void SolvePoses() override;
  /// Moves an object until the end of this frame. Updates and physics steps see it in its place.
  /// Call this from PoseSolver::PlaceInPicture or AddMotion.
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
