// A chain of stiff pieces that hangs from its object and flies in the wind: the ends of a belt, a
// pony tail, the bones of a scarf. Physics ignores it.
#pragma once
#include <vector>

#include "engine/animation/animation_system.h"
#include "engine/scene/scene.h"

namespace game {

class LooseCloth : public engine::PoseSolver {
 public:
  // --- set by the template
  std::vector<engine::Ref<engine::SceneObject>> pieces;  // each hangs on the previous one
  float pieceLength = 0.07f;                             // m
  float airDrag = 6;                                     // 1/s
  engine::Vector3 eddy{0, 0, 0};  // m/s² at full speed, in the turbulent air behind the wearer
  float gusts = 1;                // share of the random acceleration that counts
  float wave = 0;                 // how far the end swings in full wind
  /// Centre of a ball that stands for the wearer's back, so that the chain stays outside. None if
  /// it hangs free.
  engine::Ref<engine::SceneObject> back;
  float backRadius = 0.2f;  // m

  engine::Vector3 externalAcceleration{0, 0, 0};  // m/s², along the world's axes
  engine::Vector3 randomAcceleration{0, 0, 0};    // most of it; changes each frame

 protected:
  void OnEnabled() override { _ends.clear(); }
  void SolvePose() override;

 private:
  /// Ends of a piece, now and a frame ago. Relative to where the chain hangs, so that its speed
  /// does not count.
  struct End {
    engine::Vector3 now, before;
  };
  engine::Vector3 OutsideOfBack(engine::Vector3 place) const;
  float Chance();

  std::vector<End> _ends;
  float _frame = 0;      // s; length of the last frame
  uint32_t _chance = 1;  // own random numbers, so that they do not affect a seeded race
};

}  // namespace game
