// Decides where the picture shows a rival. The ride does not change, because only players see this:
//
// - At the start, the two nearest rivals stand where the duel's camera sees their faces.
// - Riders side by side are so far apart that players can tell them from each other.
// - If the player and a rival strike each other, the rival is at the end of the arm or leg.
#pragma once
#include <optional>
#include <vector>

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
  /// A blow between the player and this rival.
  struct Blow {
    // How far the arm or leg is out, 0 to 1. Below 0 if the rival is on the player's left.
    float strike;
    float reach;      // distance between the two riders, m
    float mostAside;  // the picture moves the rival at most this far to the side, m
  };
  std::optional<Blow> FindBlow() const;
  engine::Vector3 WayFrom(const engine::SceneObject& other) const;
  float BesideOthers(const std::optional<Blow>& blow);
  static float Missing(engine::Vector3 way, float side);
  engine::Shift AtStart() const;

  const Race* _race = nullptr;
  const GameService* _game = nullptr;
  // The side on which this rival is shown beside each earlier rival of the race, and beside the
  // player, who comes last: from -1 (left) to 1 (right).
  std::vector<float> _sides;
  float _waits = 0;               // 1 before the start, then back to 0
  float _tip = 0, _tipSpeed = 0;  // how far a rival who was hit tips, degrees and degrees/s
};

}  // namespace game
