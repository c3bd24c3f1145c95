// The places on a bike for the rider's hands, feet and seat.
#pragma once
#include <algorithm>

#include "engine/scene/scene.h"
#include "riders/body.h"

namespace game {

/// How the right hand and elbow move when the throttle is fully open.
struct ArmPositionOffset {
  engine::Vector3 ArmTargetEuler{0, 0, 0};  // turn of the hand at full throttle, degrees
  engine::Vector3 ArmElbowOffset{0, 0, 0};  // movement of the elbow at full throttle, m
};

/// Points on the bike that the parts of the rider's body follow.
struct MotoRigTransforms {
  using Point = engine::Ref<engine::SceneObject>;

  Point Pelvis;
  Point LeftArm, RightArm;  // where the middle of each fist is
  Point LeftLeg, RightLeg;  // where each ankle is
  Point Head;               // what the rider looks at
  // How the right hand and elbow move at full throttle.
  ArmPositionOffset RightArmAccelerateOffsets;
  game::Seating Seating;
};

/// Where the rider's body is on the bike. Part of every bike with a rider, even in the garage. In a
/// race, the bike's animator moves these points and changes the numbers below. That makes the rider
/// lean, strike, or put a foot down.
class MotoBikerSitPosition : public engine::Component {
 public:
  MotoRigTransforms Points;

  /// For each limb: 0 if it holds the bike, 1 if it strikes.
  float leftArmFree = 0, rightArmFree = 0, leftLegFree = 0, rightLegFree = 0;
  /// Target of a punch or kick, measured from the shoulder or hip joint, m.
  engine::Vector3 leftArmStrike{0, 0, 0}, rightArmStrike{0, 0, 0};
  engine::Vector3 leftLegStrike{0, 0, 0}, rightLegStrike{0, 0, 0};
  /// Offset of the point toward which the knee bends, m. In a turn it makes the inner knee point
  /// out.
  engine::Vector3 leftKnee{0, 0, 0}, rightKnee{0, 0, 0};
  /// 1 if the left foot is on the ground.
  float leftLegStands = 0;

  /// Returns how far a hand or foot is out for a blow: -1 is fully to the left, 1 to the right, and
  /// 0 if all hold the bike.
  float Strike() const {
    return std::max(rightArmFree, rightLegFree) - std::max(leftArmFree, leftLegFree);
  }
};

}  // namespace game
