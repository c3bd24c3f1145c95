// Poses a rider every frame: hands on the handlebars, feet on the pegs, eyes on the road. Runs
// after everything else has moved. The rider follows points on the bike. The animator moves these
// points for punches, kicks and leans.
#pragma once
#include <array>
#include <optional>

#include "engine/animation/animation_system.h"
#include "engine/scene/scene.h"
#include "riders/body.h"
#include "riders/rig_transforms.h"

namespace game {

class CarControl;
class FightAnimation;
class GameService;
class LevelRoadService;

/// How quickly a rider follows the bike.
struct RiderPoseSettings {
  float moveSpeed = 25;               // how fast hands, feet and seat follow, 1/s
  float throttleFade = 2;             // how fast the throttle hand relaxes once the race runs, 1/s
  float accelerateReactionSpeed = 5;  // speed of the throttle hand, 1/s
  float throttleSlide = 0.14f;        // metres that the rider slides back on the seat when revving
  float jumpHeight = 0.5f;            // metres that the rider stands up in a jump
  float jumpRise = 2.5f, jumpFall = 10;  // 1/s
  float turnRate = 6;                    // how fast the rider leans, 1/s
  float tuckFrom = 12;                   // m/s; faster riders duck while the throttle is open
  float tuckRate = 3, sitUpRate = 5;     // 1/s; the rider sits up when the bike brakes
  float flatFrom = 60, flatAt = 100;  // m/s; between these speeds the shoulders come down by 6 cm
  float flatMore = 0.3f;              // added to the rider's duck at high speed
  float overRaisedWheel = 1.5f;       // added to the rider's duck when the front wheel rises
  float roadGive = 0.014f;            // metres that hips and elbows move with bumps
  float hangAside = 0.035f;           // metres that the hips move to the inside of a turn
  float hangLean = 4.5f;              // degrees that the body leans the other way
  float hangKnee = 0.3f;              // metres that the inner knee points out
  float swayTurn = 0.03f;             // sway on a straight road; 0.03 moves the bike by 5 degrees
  float swayTurnByNitro = 0.06f;      // sway while nitro burns; 0.06 moves the bike by 8 degrees
  float waitBelow = 1.5f;             // m/s; a slower rider puts a foot on the ground
  float footTime = 0.35f;             // seconds until the foot is on the ground
};

class PersonageIKVisualizer : public engine::PoseSolver {
 public:
  // --- set by the template
  RiderPoseSettings settings;
  std::array<engine::Ref<engine::SceneObject>, BoneCount> bones;

  /// False for distant rivals. Such a rider only leans with the bike.
  bool movesLimbs = true;

  void Constructor(GameService& game, const LevelRoadService& road) {
    _game = &game;
    _road = &road;
  }

  /// Puts the rider on the bike at once, without moving the limbs gradually. Without `carControl`,
  /// as in the garage, the rider only sits on it.
  void PutBikerToMoto(engine::Ref<MotoBikerSitPosition> seat, engine::Ref<CarControl> carControl);

  /// Moves the throttle hand in the start duel. Called every frame. `accelerate` is true while the
  /// revs rise.
  void DragRaceAccelerate(bool accelerate);

 protected:
  void SolvePose() override;

 private:
  void FollowRide();
  void FollowJump();
  void FollowTuck();
  void FollowTurn();
  void FollowFoot();
  void ReleaseThrottle();
  /// Called only for the player's rider, because the camera is close to it.
  void FollowRoad();
  void FollowStraight();
  void FollowLean();
  BodyTargets ReadPoints() const;
  void MoveTargets(float share);
  void ShowPose(const BodyPose& pose);
  Body MeasureBody() const;

  GameService* _game = nullptr;
  const LevelRoadService* _road = nullptr;
  engine::Ref<MotoBikerSitPosition> _seat;
  engine::Ref<CarControl> _carControl;
  engine::Ref<FightAnimation> _animation;
  std::optional<BodySolver> _solver;
  BodyTargets _targets;
  float _jumpHeight = 0;         // m
  float _accelerateValue = 0;    // 0 to 1; how far the throttle is turned
  float _turn = 0.5f;            // lean of the rider: 0 is left, 1 is right
  float _ahead = 0.5f;           // lean without steering; 0 left, 1 right
  float _wait = 0;               // 1 if the foot is down
  float _tuck = 0;               // 1 if the rider ducks
  float _way = 0;                // metres that the bike has ridden
  float _hips = 0, _elbows = 0;  // how far bumps lift hips and elbows, -1 to 1
  float _sway = 0, _hang = 0;    // -1 is left, 1 is right
};

}  // namespace game
