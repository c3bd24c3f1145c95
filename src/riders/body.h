// Calculates the pose of a rider's bones, without using the scene. Positions are in metres,
// relative to the figure: x right, y up, z ahead.
//
//   BodySolver solver(body);
//   solver.Sit(targets, seating);         // once for each bike
//   const BodyPose pose = solver.Solve(targets);
#pragma once
#include <array>
#include <string_view>

#include "engine/math.h"

namespace game {

// The left bone always comes directly before the right one. So `UpperArmLeft + side` is the bone of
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
  engine::Vector3 fist{0.015f, -0.065f, 0.01f};  // m from the right wrist to the middle of the fist

  engine::Vector3 From(Bone parent, Bone bone) const { return places[bone] - places[parent]; }
};

enum Limb : int { LeftArm, RightArm, LeftLeg, RightLeg, LimbCount };

struct LimbTarget {
  engine::Pose place;               // position of the fist or the ankle
  engine::Vector3 bend{0, 0, 0};    // moves the point toward which the elbow or knee bends
  float free = 0;                   // 0 if the limb holds on, 1 if it strikes
  engine::Vector3 strike{0, 0, 0};  // target of a blow, from the shoulder or hip joint
  float stands = 0;                 // 1 if the leg stands on the ground and may be nearly straight
};

struct BodyTargets {
  engine::Pose pelvis;
  float rise = 0;  // how far the rider stands up in a jump, m
  float tuck = 0;  // how far the rider ducks; 1 is behind the handlebars, more is flatter still
  std::array<LimbTarget, LimbCount> limbs;
  engine::Vector3 look{0, 1, 12};
  engine::Vector3 horizon{0, 1, 0};  // the world's up direction
};

/// How the rider sits on a bike. The positions of seat, grips and pegs are in BodyTargets.
struct Seating {
  float armStretch = 0.9f;  // 1 means straight arms
  float spineBend = 20;     // degrees from seat to neck
  float legStretch = 0.9f;  // share of the leg's length; the legs straighten no farther
  float tuckedLean = 0;     // lean of a ducked rider, degrees from upright; 0 keeps the usual lean
};

struct BodyPose {
  engine::Vector3 hip{0, 0, 0};
  // Rotation of each bone since standing, relative to the figure.
  std::array<engine::Quaternion, BoneCount> turns;
};

class BodySolver {
 public:
  explicit BodySolver(const Body& body);

  /// Adapts this rider to a bike. `targets` are the bike's points at rest.
  void Sit(const BodyTargets& targets, const Seating& seating);
  BodyPose Solve(const BodyTargets& targets) const;

 private:
  struct LimbData {
    Bone upper, lower, end, parent;
    float upperLength, lowerLength;
    engine::Quaternion restUpper, restLower;
    engine::Vector3 seatedRoot{0, 0, 0};
    engine::Vector3 hint{0, 0, 0};  // the elbow or knee bends toward this point
    // Values of the seated pose, relative to the chest or hips. `way` is the direction to the
    // limb's end, `bend` the direction in which the limb bends.
    engine::Vector3 way{0, -1, 0}, bend{0, 0, 1};
    engine::Quaternion grip{1, 0, 0, 0};  // rotation of the hand, relative to the handlebar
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

  // Called once, when the rider sits down.
  float SeatedLean(engine::Vector3 hip, engine::Vector3 rightWrist) const;
  float HighestRise(engine::Vector3 hip, engine::Vector3 hands) const;
  void SeatLimb(const BodyTargets& targets, const Trunk& trunk, int limb);

  // Called every frame.
  engine::Vector3 PlaceHip(const BodyTargets& targets) const;
  Trunk LeanTrunk(const BodyTargets& targets, engine::Vector3 hip) const;
  void TurnChest(Trunk& trunk, const BodyTargets& targets) const;
  /// Returns the rotation of the chest (pitch, yaw, roll) that brings this hand nearer to `place`.
  engine::Vector3 ChestTurnToward(const Trunk& trunk, int arm, engine::Vector3 place) const;
  void PoseLimb(const BodyTargets& targets, const Trunk& trunk, int limb, BodyPose& pose) const;
  void PoseHead(const BodyTargets& targets, const Trunk& trunk, BodyPose& pose) const;
  engine::Vector3 Fist(int arm) const {
    return {arm == LeftArm ? -_body.fist.x : _body.fist.x, _body.fist.y, _body.fist.z};
  }

  Body _body;
  std::array<LimbData, LimbCount> _limbs;
  Seating _seating;
  float _straight = 0;  // rotation that brings the line from hip to shoulders upright, degrees
  // Distances from the hip to the shoulders, and from the shoulders to the hands, m.
  float _toShoulders = 0, _toHands = 0;
  float _toHandsTucked = 0;
  float _highestRise = 0.5f;  // metres that the rider can stand up before the trunk is flat
  std::array<float, 2> _legLimits{};
};

}  // namespace game
