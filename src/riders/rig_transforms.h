// The places for a rider's hands, feet and seat on a bike.
#pragma once
#include "engine/scene/scene.h"
#include "riders/body.h"

namespace game {

/// How the right hand turns and its elbow rises when the throttle is open.
struct ArmPositionOffset {
  engine::Vector3 ArmTargetEuler{0, 0, 0};  // degrees
  engine::Vector3 ArmElbowOffset{0, 0, 0};  // m
};

/// Points on the bike that the rider's body follows.
struct MotoRigTransforms {
  using Point = engine::Ref<engine::SceneObject>;

  Point Pelvis;
  Point LeftArm, RightArm;                      // the middle of the fist
  Point LeftLeg, RightLeg;                      // position of the ankle
  Point Head;                                   // what the rider looks at
  ArmPositionOffset RightArmAccelerateOffsets;  // how the right arm moves at full throttle
  Seating Seating;
};

/// Holds the points for the rider's body. Every bike with a rider has this component, also in the
/// garage. In a race, the bike's animator moves the points and the numbers below. So the rider
/// leans, waits and strikes.
class MotoBikerSitPosition : public engine::Component {
 public:
  MotoRigTransforms Points;

  /// 0 if the limb holds the bike, 1 if it strikes.
  float leftArmFree = 0, rightArmFree = 0, leftLegFree = 0, rightLegFree = 0;
  /// Target of a punch or kick, measured from the shoulder or hip joint, m.
  engine::Vector3 leftArmStrike{0, 0, 0}, rightArmStrike{0, 0, 0};
  engine::Vector3 leftLegStrike{0, 0, 0}, rightLegStrike{0, 0, 0};
  /// Moves the knees away from their usual direction, m.
  engine::Vector3 leftKnee{0, 0, 0}, rightKnee{0, 0, 0};
  /// 1 if the left foot is on the ground.
  float leftLegStands = 0;
};

}  // namespace game
