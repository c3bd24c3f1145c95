// Works out how a rider's body bends, from the places of hands, feet and seat. Does not use the
// scene. Positions are in metres, measured from the figure's origin: x right, y up, z ahead.
//
//   BodySolver solver(body);
//   solver.Sit(targets, seating);         // once for each bike
//   const BodyPose pose = solver.Solve(targets);
#pragma once
#include <array>
#include <optional>
#include <string_view>

#include "engine/math.h"

namespace game {

// Each left bone comes directly before the right one, so `UpperArmLeft + side` finds the bone of
// either side.
enum Bone : int {
  Hips,
  Waist,
  Chest,
  Neck,
  Head,
  UpperArmLeft,
  UpperArmRight,
  ForearmLeft,
  ForearmRight,
  HandLeft,
  HandRight,
  ThighLeft,
  ThighRight,
  ShinLeft,
  ShinRight,
  FootLeft,
  FootRight,
  BoneCount
};
inline constexpr std::array<std::string_view, BoneCount> BoneNames{
    "Hips",          "Waist",       "Chest",        "Neck",     "Head",      "UpperArmLeft",
    "UpperArmRight", "ForearmLeft", "ForearmRight", "HandLeft", "HandRight", "ThighLeft",
    "ThighRight",    "ShinLeft",    "ShinRight",    "FootLeft", "FootRight"};
inline constexpr std::array<int, BoneCount> BoneParents{
    -1,    Hips,         Waist,         Chest,       Neck,         Chest,
    Chest, UpperArmLeft, UpperArmRight, ForearmLeft, ForearmRight, Hips,
    Hips,  ThighLeft,    ThighRight,    ShinLeft,    ShinRight};

/// Positions of the bones while the figure stands. In this pose no bone is rotated.
struct Body {
  std::array<engine::Vector3, BoneCount> places;
  // From the right wrist to the middle of the fist, m.
  engine::Vector3 fist{0.015f, -0.065f, 0.01f};

  engine::Vector3 From(Bone parent, Bone bone) const { return places[bone] - places[parent]; }
};

enum Limb : int { LeftArm, RightArm, LeftLeg, RightLeg, LimbCount };

struct LimbTarget {
  engine::Pose place;             // where the fist or the ankle is
  engine::Vector3 bend{0, 0, 0};  // shifts the point toward which the elbow or knee bends, m
  float free = 0;                 // 0 if the hand or foot holds the bike, 1 if it strikes
  // Target of a punch or kick, measured from the shoulder or hip joint, m.
  engine::Vector3 strike{0, 0, 0};
  float stands = 0;  // 1 if the foot is on the ground; the leg may then be nearly straight
  // The chest of the rider whom the blow should hit. `strike` then shows a blow at a rider straight
  // aside, and is turned toward this point.
  std::optional<engine::Vector3> victim;
};

struct BodyTargets {
  engine::Pose pelvis;
  float rise = 0;  // how far the rider stands up from the seat in a jump, m
  // How far the rider ducks. 0: sits upright. 1: ducks behind the handlebar. Above 1: even lower.
  float tuck = 0;
  std::array<LimbTarget, LimbCount> limbs;
  engine::Vector3 look{0, 1, 12};
  engine::Vector3 horizon{0, 1, 0};  // the world's up direction, relative to the bike
};

/// How the rider sits on one kind of bike. The places of seat, grips and pegs are in BodyTargets.
struct Seating {
  float armStretch = 0.9f;  // how far the seated rider stretches the arms; 1 is straight
  float spineBend = 20;     // how much the back bends from seat to neck, degrees
  float legStretch = 0.9f;  // how far a leg may be stretched at most; 1 is straight
  // How far a ducked rider leans forward, degrees from upright; 0 keeps the usual lean.
  float tuckedLean = 0;
};

struct BodyPose {
  engine::Vector3 hip{0, 0, 0};
  // How far each bone is rotated, compared with the standing figure.
  std::array<engine::Quaternion, BoneCount> turns;
};

class BodySolver {
 public:
  explicit BodySolver(const Body& body);

  /// Fits this rider to a bike. `targets` are the places of hands, feet and seat at rest.
  void Sit(const BodyTargets& targets, const Seating& seating);
  BodyPose Solve(const BodyTargets& targets) const;

 private:
  struct LimbData {
    Bone upper, lower, end, parent;
    float upperLength, lowerLength;
    engine::Quaternion restUpper, restLower;
    engine::Vector3 seatedRoot{0, 0, 0};
    engine::Vector3 hint{0, 0, 0};  // the elbow or knee bends toward this point
    // Directions in the seated pose, relative to the chest for arms, and to the hips for legs:
    engine::Vector3 way{0, -1, 0};        // direction from shoulder to hand, or from hip to foot
    engine::Vector3 bend{0, 0, 1};        // direction in which the elbow or knee points
    engine::Quaternion grip{1, 0, 0, 0};  // how the hand is turned on the handlebar
    float Length() const { return upperLength + lowerLength; }
  };
  struct Trunk {
    engine::Vector3 hip, waist, chest;
    engine::Quaternion hips, middle, upper;
  };

  LimbData Measure(Bone upper, Bone lower, Bone end, Bone parent, engine::Vector3 bend) const;
  Trunk BendTrunk(engine::Vector3 hip, const engine::Quaternion& frame) const;
  engine::Vector3 Root(const Trunk& trunk, int limb) const;
  engine::Vector3 Wrist(const LimbTarget& target, int arm) const;
  /// Returns the middle between both shoulders.
  engine::Vector3 Shoulders(const Trunk& trunk) const;

  // These functions run once, when the rider sits down.
  float SeatedLean(engine::Vector3 hip, engine::Vector3 rightWrist) const;
  float HighestRise(engine::Vector3 hip, engine::Vector3 hands) const;
  void SeatLimb(const BodyTargets& targets, const Trunk& trunk, int limb);

  // These functions run in every frame.
  engine::Vector3 PlaceHip(const BodyTargets& targets) const;
  Trunk LeanTrunk(const BodyTargets& targets, engine::Vector3 hip) const;
  void TurnChest(Trunk& trunk, const BodyTargets& targets) const;
  /// Returns how to turn the chest (pitch, yaw, roll) so that this hand gets closer to `place`.
  engine::Vector3 ChestTurnToward(const Trunk& trunk, int arm, engine::Vector3 place) const;
  void PoseLimb(const BodyTargets& targets, const Trunk& trunk, int limb, BodyPose& pose) const;
  void PoseHead(const BodyTargets& targets, const Trunk& trunk, BodyPose& pose) const;
  engine::Vector3 Fist(int arm) const {
    return {arm == LeftArm ? -_body.fist.x : _body.fist.x, _body.fist.y, _body.fist.z};
  }

  Body _body;
  std::array<LimbData, LimbCount> _limbs;
  Seating _seating;
  // How far the trunk must tilt to bring the shoulders right above the hip, degrees.
  float _uprightTilt = 0;
  // Distance from the hip to the shoulders, and from the shoulders to the hands, m.
  float _toShoulders = 0, _toHands = 0;
  float _toHandsTucked = 0;
  float _highestRise = 0.5f;  // farthest that the rider can stand up while holding the handlebar, m
  std::array<float, 2> _legLimits{};
};

}  // namespace game
