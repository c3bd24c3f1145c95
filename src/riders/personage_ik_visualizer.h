// Poses a rider, every frame, after everything else has moved: hands on the bars, feet on the pegs,
// eyes on the road. It follows the points of the bike he sits on; blows and leans come from there.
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

/// How soon a rider follows his bike.
struct RiderPoseSettings {
  float moveSpeed = 25;                  // 1/s, of hands, feet and seat toward their points
  float throttleFade = 2;                // 1/s, once the race runs
  float accelerateReactionSpeed = 5;     // 1/s, of the throttle hand
  float throttleSlide = 0.14f;           // m back on the seat as he revs: that leans him forward
  float jumpHeight = 0.5f;               // m; he stands up while the bike flies
  float jumpRise = 2.5f, jumpFall = 10;  // 1/s
  float turnRate = 6;                    // 1/s, of his lean
  float tuckFrom = 12;                   // m/s; faster than this he ducks with the throttle open
  float tuckRate = 3, sitUpRate = 5;     // 1/s; who brakes sits up
  float flatFrom = 60, flatAt = 100;     // m/s; between them his shoulders come down by 6 cm
  float flatMore = 0.3f;                 // of the way that he has ducked already
  float overRaisedWheel = 1.5f;          // of that way, where the bike would stand on its tail
  float roadGive = 0.014f;               // m that hips and elbows give with the road
  float hangAside = 0.035f;              // m that his hips are to the inside
  float hangLean = 4.5f;                 // degrees that he leans against it
  float hangKnee = 0.3f;                 // m that the inner knee points out
  float swayTurn = 0.03f;                // of "Turn" that his bike leans with him: 5 degrees
  float swayTurnByNitro = 0.06f;         // 8 degrees
  float waitBelow = 1.5f;                // m/s; slower than this a foot goes down
  float footTime = 0.35f;                // s until it is there
};

class PersonageIKVisualizer : public engine::PoseSolver {
 public:
  // --- set by the template
  RiderPoseSettings settings;
  std::array<engine::Ref<engine::SceneObject>, BoneCount> bones;

  /// Without it he leans with his bike, and is stiff otherwise.
  bool movesLimbs = true;

  void Constructor(GameService& game, const LevelRoadService& road) {
    _game = &game;
    _road = &road;
  }

  /// At once: no limb is seen on its way there. Without a bike that rides, in the garage, he only
  /// sits.
  void PutBikerToMoto(engine::Ref<MotoBikerSitPosition> seat, engine::Ref<CarControl> carControl);

  /// The start duel's throttle: true as it rises. Told every frame.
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
  /// The player's: he is the one that is seen close by.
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
  float _accelerateValue = 0;    // 0 to 1, how far the throttle is turned
  float _turn = 0.5f;            // 0 left, 1 right
  float _ahead = 0.5f;           // the same where nobody steers
  float _wait = 0;               // 1: the foot is down
  float _tuck = 0;               // 1: he ducks
  float _way = 0;                // m ridden
  float _hips = 0, _elbows = 0;  // how far the road lifts them, -1 to 1
  float _sway = 0, _hang = 0;    // -1 left, 1 right
};

}  // namespace game
