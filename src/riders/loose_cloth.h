// A chain of stiff pieces that hangs from its object and flies in the wind. The ends of belts, pony
// tails and scarves are such chains. They are not part of the physics.
#pragma once

#include <vector>

#include "engine/animation/animation_system.h"
#include "engine/scene/scene.h"

namespace game {

class LooseCloth : public engine::PoseSolver {
 public:
  // --- set by the template
  std::vector<engine::Ref<engine::SceneObject>> pieces;  // each hangs from the piece before
  float pieceLength = 0.07f;                             // length of each piece, m
  float airDrag = 6;              // how quickly the air slows the cloth down, 1/s
  engine::Vector3 eddy{0, 0, 0};  // push of the turbulent air behind the wearer at full speed, m/s²
  float gusts = 1;                // factor of the wind's random push
  // How far the lower end of the cloth swings in full wind. 1 is 45 degrees to each side.
  float wave = 0;
  /// The cloth stays outside a ball around this object. The ball stands for the wearer's back. Not
  /// set if the cloth hangs free.
  engine::Ref<engine::SceneObject> back;
  float backRadius = 0.2f;  // radius of the ball around `back` that the cloth does not enter, m

  // Steady push of the wind along the world's axes, m/s².
  engine::Vector3 externalAcceleration{0, 0, 0};
  // Strongest random push of the wind, different in each step, m/s².
  engine::Vector3 randomAcceleration{0, 0, 0};

 protected:
  void OnEnabled() override;
  void AddMotion() override;

 private:
  /// The lower end of a piece of cloth: its position after the last step and before it. Both are
  /// relative to the top of the cloth, so that the speed of the bike does not move it.
  struct End {
    engine::Vector3 now, before;
  };
  void Move(float seconds);
  void Show(float share);
  engine::Vector3 OutsideOfBack(engine::Vector3 place) const;
  float Chance();

  std::vector<End> _ends;
  float _untilStep = 0;  // time until the next step, s
  // State of the cloth's own random generator. If the cloth used the game's generator, it would
  // change the random events of the race.
  uint32_t _chance = 1;
};

}  // namespace game
