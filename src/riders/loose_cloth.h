// A chain of stiff pieces that hangs from its object and flies in the wind: the ends of a belt, a
// pony tail, the bones of a scarf. Only to be seen.
#pragma once
#include <vector>

#include "engine/animation/animation_system.h"
#include "engine/scene/scene.h"

namespace game {

class LooseCloth : public engine::PoseSolver {
 public:
  // --- set by the template
  std::vector<engine::Ref<engine::SceneObject>> pieces;  // each hangs at the end of the one before
  float pieceLength = 0.07f;                             // m
  float airDrag = 6;                                     // 1/s
  engine::Vector3 eddy{0, 0, 0};  // m/s² at full speed, behind whatever it hangs on
  float gusts = 1;                // share of the random acceleration that it feels
  float wave = 0;                 // how far its end swings in full wind; waves run down to it
  /// The middle of a ball that it lies on: the wearer's back. None: it hangs free.
  engine::Ref<engine::SceneObject> back;
  float backRadius = 0.2f;  // m

  engine::Vector3 externalAcceleration{0, 0, 0};  // m/s², along the world's axes
  engine::Vector3 randomAcceleration{0, 0, 0};    // as much at most, another each frame

 protected:
  void OnEnabled() override { _ends.clear(); }
  void SolvePose() override;

 private:
  /// Of each piece, now and a frame ago, seen from where the chain hangs: its speed is not theirs.
  struct End {
    engine::Vector3 now, before;
  };
  engine::Vector3 OutsideOfBack(engine::Vector3 place) const;
  float Chance();

  std::vector<End> _ends;
  float _frame = 0;      // s, the last one
  uint32_t _chance = 1;  // its own, so that a seeded race does not depend on how it looks
};

}  // namespace game
