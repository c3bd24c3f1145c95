// Where a rider's hands, feet and seat belong on a bike.
#pragma once
#include "engine/scene/scene.h"
#include "riders/body.h"

namespace game {

/// How the throttle turns the right hand and lifts its elbow.
struct ArmPositionOffset {
  engine::Vector3 ArmTargetEuler{0, 0, 0};  // degrees
  engine::Vector3 ArmElbowOffset{0, 0, 0};  // m
};

/// Points of the bike that riders reach for.
struct MotoRigTransforms {
  using Point = engine::Ref<engine::SceneObject>;

  Point Pelvis;
  Point LeftArm, RightArm;                      // the middle of the fist
  Point LeftLeg, RightLeg;                      // the ankle
  Point Head;                                   // what he looks at
  ArmPositionOffset RightArmAccelerateOffsets;  // at full throttle
  Seating Seating;
};

/// On every bike that somebody can sit on, in the race and in the garage. In a race the bike's
/// animator moves the points and these numbers: so a rider leans, waits, and strikes.
class MotoBikerSitPosition : public engine::Component {
 public:
  MotoRigTransforms Points;

  /// 0: he holds on there; 1: that limb strikes.
  float leftArmFree = 0, rightArmFree = 0, leftLegFree = 0, rightLegFree = 0;
  /// Where to, from his shoulder or hip joint as they are now. m
  engine::Vector3 leftArmStrike{0, 0, 0}, rightArmStrike{0, 0, 0};
  engine::Vector3 leftLegStrike{0, 0, 0}, rightLegStrike{0, 0, 0};
  /// By how much knees turn away from where they point on a straight road. m
  engine::Vector3 leftKnee{0, 0, 0}, rightKnee{0, 0, 0};
  /// 1: his left foot stands on the ground.
  float leftLegStands = 0;
};

}  // namespace game
