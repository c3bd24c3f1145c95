// A police van that drives by itself. It comes from behind, overtakes, and stays ahead of the
// player, in another lane. The player can only escape with nitro.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {
class GameService;
class LevelRoadService;
class Race;
}  // namespace game

namespace classic {

class Boss_Pollice : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  // Where the van drives, seen from the player: x metres to the side that has more road, and z
  // metres ahead.
  engine::Vector3 chasePoint{3.6f, 0, 24};
  float startsBehind = 80;  // the van appears this far behind the player, m
  float mostSpeed = 106;    // highest speed, m/s
  float closing = 0.2f;     // how fast the van gets to `chasePoint`, 1/s
  float agility = 30;       // how fast the van changes its speed during the chase, m/s²
  float brakes = 12;        // braking after the end of the run, m/s²

  void Constructor(game::Race& race, game::GameService& game, game::LevelRoadService& road);

 protected:
  void OnStart() override;
  void OnPhysicsStep() override;

 private:
  void ChooseSide();
  void ClearItsWay();
  void RollOut();
  engine::Vector3 ChasePoint() const;
  void MoveTo(float x, float z);

  float _side = -1;         // side of the player on which the van drives: -1 is left, 1 is right
  bool _fallsBack = false;  // true while the van drops back to change sides
  float _speed = 0;         // speed of the van, m/s

  game::Race* _race = nullptr;
  game::GameService* _game = nullptr;
  game::LevelRoadService* _road = nullptr;
};

}  // namespace classic
