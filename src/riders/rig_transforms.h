// The places for a rider's hands, feet and seat on a bike.
#pragma once
#include "engine/scene/scene.h"
#include "riders/body.h"

namespace game {

/// How the open throttle turns the right hand and lifts its elbow.
struct ArmPositionOffset {
  engine::Vector3 ArmTargetEuler{0, 0, 0};  // degrees
  engine::Vector3 ArmElbowOffset{0, 0, 0};  // m
};

/// Points on the bike for the rider's body.
struct MotoRigTransforms {
  using Point = engine::Ref<engine::SceneObject>;

  Point Pelvis;
  Point LeftArm, RightArm;                      // the middle of the fist
  Point LeftLeg, RightLeg;                      // the ankle
  Point Head;                                   // what the rider looks at
  ArmPositionOffset RightArmAccelerateOffsets;  // at full throttle
  Seating Seating;
};

/// Holds these points. Every bike with a rider has it, also in the garage. In a race, the bike's
/// animator moves the points and the numbers below, so that the rider leans, waits and strikes.
class MotoBikerSitPosition : public engine::Component {
 public:
  MotoRigTransforms Points;

  /// 0 if the limb holds on, 1 if it strikes.
  float leftArmFree = 0, rightArmFree = 0, leftLegFree = 0, rightLegFree = 0;
  /// Target of a blow, from the shoulder or hip joint, m.
  engine::Vector3 leftArmStrike{0, 0, 0}, rightArmStrike{0, 0, 0};
  engine::Vector3 leftLegStrike{0, 0, 0}, rightLegStrike{0, 0, 0};
  /// How far the knees point away from their usual direction, m.
  engine::Vector3 leftKnee{0, 0, 0}, rightKnee{0, 0, 0};
  /// 1 if the left foot is on the ground.
  float leftLegStands = 0;
};

}  // namespace game
