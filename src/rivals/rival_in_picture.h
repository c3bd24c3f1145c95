// Decides where the picture shows a rival at the start. There, the two nearest rivals stand where
// the duel's camera sees their faces. After GO, they glide to their real places.
//
// The ride does not change, because only players see this.
#pragma once
#include "bike/car_control.h"
#include "engine/animation/animation_system.h"

namespace game {

class GameService;
class MotoBikerSitPosition;
class Race;

class RivalInPicture : public engine::PoseSolver {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<MotoBikerSitPosition> seat;

  void Constructor(const Race& race, const GameService& game) {
    _race = &race;
    _game = &game;
  }

 protected:
  void PlaceInPicture() override;

 private:
  engine::Shift AtStart() const;

  const Race* _race = nullptr;
  const GameService* _game = nullptr;
  float _waits = 0;  // 1 before the start, then back to 0
};

}  // namespace game
