// Moves a rider's body in every frame, after everything else: hands on the handlebars, feet on the
// pegs, eyes on the road. The rider follows points on the bike. For punches, kicks and leans, the
// animator moves these points.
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
class Race;

/// How quickly and how far a rider moves with the bike.
struct RiderPoseSettings {
  float moveSpeed = 25;    // how fast hands, feet and seat follow the bike, 1/s
  float throttleFade = 2;  // how fast the throttle hand relaxes when the race has begun, 1/s
  float accelerateReactionSpeed = 5;  // how fast the throttle hand turns, 1/s
  float throttleSlide = 0.14f;        // how far the rider slides back on the seat while revving, m
  float jumpHeight = 0.5f;            // how far the rider stands up in a jump, m
  // How fast the rider stands up in a jump, and sits down again, 1/s.
  float jumpRise = 2.5f, jumpFall = 10;
  float turnRate = 6;   // how fast the rider leans, 1/s
  float tuckFrom = 12;  // the rider ducks above this speed while the throttle is open, m/s
  float tuckRate = 3, sitUpRate = 5;  // how fast the rider ducks, and sits up again, 1/s
  float flatFrom = 60;                // above this speed, the rider ducks farther, m/s
  float flatAt = 100;                 // from this speed on, the rider ducks as far as possible, m/s
  float flatMore = 0.3f;              // with 0.3, the rider ducks 30% farther at the speed `flatAt`
  // How much farther the rider ducks in a wheelie. With 1.5, the rider ducks 150% farther when the
  // bike points straight up.
  float overRaisedWheel = 1.5f;
  float roadGive = 0.014f;   // how far hips and elbows move with bumps, m
  float hangAside = 0.035f;  // how far the hips move to the inside of a turn, m
  float hangLean = 4.5f;     // how far the body leans to the outside of a turn, degrees
  float hangKnee = 0.3f;     // how far the inner knee points out, m
  // How far the point toward which the player's right elbow bends moves at racing speed, m. The
  // left one mirrors it. Seen from behind, elbows that point outward would hide the hands.
  engine::Vector3 elbowIn{-1.05f, -0.4f, 0};
  // How far the rider sways on a straight road; 0.03 leans the bike by 5 degrees.
  float swayTurn = 0.03f;
  float swayTurnByNitro = 0.06f;  // sway while nitro burns; 0.06 leans the bike by 8 degrees
  // Movement that only players see (see AddMotion). The lengths and angles belong to a rider who
  // sways fully to one side:
  float liveLean = 8;       // lean of the bike, degrees
  float liveHang = 0.035f;  // how far the hips move aside, m
  float liveTwist = 10;     // how far the back turns to that side, degrees
  float liveLook = 1.6f;    // how far the point that the rider looks at moves aside, m
  float gazeAside = 4;      // how far this point moves before a change of lane, m
  float liveKnee = 0.3f;    // how far the inner knee points out, m
  float rivalsTuck = 0.8f;  // how far rivals duck at racing speed; 1 is fully
  float nitroTuck = 0.35f;  // how much farther riders duck while nitro burns
  float waitBelow = 1.5f;   // below this speed the rider puts a foot on the ground, m/s
  float footTime = 0.35f;   // how long it takes to put the foot down, s
  // How far riders duck while they wait for the start, and how far their elbows then point out and
  // up, m. After the start they give this up within `readyTime` seconds.
  float readyTuck = 0.8f;
  engine::Vector3 readyElbow{0.5f, 0.3f, 0};
  float readyTime = 1.2f;
};

class PersonageIKVisualizer : public engine::PoseSolver {
 public:
  // --- set by the template
  RiderPoseSettings settings;
  std::array<engine::Ref<engine::SceneObject>, BoneCount> bones;

  /// False for distant rivals, whose body only leans with the bike.
  bool movesLimbs = true;

  void Constructor(GameService& game, const LevelRoadService& road, const Race& race) {
    _game = &game;
    _race = &race;
    _road = &road;
  }

  /// Seats the rider on the bike at once, without any movement in between. Without `carControl`,
  /// the rider only sits there, as in the garage.
  void PutBikerToMoto(engine::Ref<MotoBikerSitPosition> seat, engine::Ref<CarControl> carControl);

  /// Turns the throttle hand during the duel at the start. Called in every frame. `accelerate` is
  /// true while the revs rise.
  void DragRaceAccelerate(bool accelerate);

 protected:
  void SolvePose() override;
  void AddMotion() override;
  /// Takes away the added motion, so that it does not change how rider and bike fall.
  void OnDisabled() override {
    if (_solver && !IsDying()) ShowPose(_targets);
  }

 private:
  void FollowRide();
  void FollowJump();
  void FollowTuck();
  void FollowTurn();
  void FollowFoot();
  void ReleaseThrottle();
  /// Lets bumps shake the player's rider. On rivals, which are farther away, nobody would see it.
  void FollowRoad();
  void FollowStraight();
  void FollowLean();
  float Glance() const;
  void FollowMood();
  float SideOfNeighbour() const;
  void Breathe();
  void ComeAlive(BodyTargets& shown);
  float LeanBesideOthers(float lean) const;
  void AimAtVictim(BodyTargets& targets) const;
  void FollowRide(BodyTargets& targets) const;
  BodyTargets ReadPoints() const;
  void MoveTargets(float share);
  void ShowPose(const BodyTargets& targets);
  Body MeasureBody() const;

  GameService* _game = nullptr;
  const LevelRoadService* _road = nullptr;
  const Race* _race = nullptr;
  engine::Ref<MotoBikerSitPosition> _seat;
  engine::Ref<CarControl> _carControl;
  engine::Ref<FightAnimation> _animation;
  std::optional<BodySolver> _solver;
  BodyTargets _targets;
  float _jumpHeight = 0;       // how far the rider has stood up, m
  float _accelerateValue = 0;  // how far the throttle is turned, 0 to 1
  float _turn = 0.5f;          // lean of the rider: 0 is fully left, 0.5 upright, 1 fully right
  // Lean of a rider who does not steer, but only follows the road: 0 is left, 1 is right.
  float _roadLean = 0.5f;
  float _ready = 0;           // 1 while the rider waits for the start, then back to 0
  float _footDown = 0;        // 1 if the left foot is on the ground
  float _tuck = 0;            // 1 if the rider is fully ducked
  float _riddenDistance = 0;  // distance that the bike has ridden, m; starts again after 1000 m
  float _hipLift = 0, _elbowLift = 0;  // how far bumps lift hips and elbows now, -1 to 1
  // `_sway`: how far the rider sways on a straight road. `_hang`: how far the hips are moved in a
  // turn. Both from -1 (left) to 1 (right).
  float _sway = 0, _hang = 0;
  // The motion that only players see. `_live`: how far the rider sways, and `_gaze`: where the
  // rider looks, both from -1 (left) to 1 (right). `_ducks`: how much farther the rider ducks.
  float _live = 0, _gaze = 0, _ducks = 0;
  float _rhythm = 0;  // makes each rival sway at other times, rad
};

}  // namespace game
