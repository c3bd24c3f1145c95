// Where the parts of a rider's body belong: on a bike the places that its rider reaches for, on a
// rider the targets that his limbs are drawn to.
#pragma once
#include "engine/scene/scene.h"

namespace riders {

struct RigTransforms {
  using Point = engine::Ref<engine::SceneObject>;

  Point Pelvis;
  Point LeftArm, LeftArmElbow;  // the fist's middle; the elbow bends toward its point
  Point RightArm, RightArmElbow;
  Point LeftLeg, LeftLegElbow;  // the ankle; the knee bends toward its point
  Point RightLeg, RightLegElbow;
  Point Head;  // what the rider looks at
};

/// How far a pose moves each target; metres, seen from the rider.
struct BikerPointsActionOffset {
  engine::Vector3 Pelvis{0, 0, 0};
  engine::Vector3 LeftArm{0, 0, 0}, LeftArmElbow{0, 0, 0};
  engine::Vector3 RightArm{0, 0, 0}, RightArmElbow{0, 0, 0};
  engine::Vector3 LeftLeg{0, 0, 0}, LeftLegElbow{0, 0, 0};
  engine::Vector3 RightLeg{0, 0, 0}, RightLegElbow{0, 0, 0};

  BikerPointsActionOffset GetMultipliedOffsets(float multValue) const;
};

/// How the throttle turns the right hand and lifts its elbow.
struct ArmPositionOffset {
  engine::Vector3 ArmTargetEuler{0, 0, 0};  // degrees
  engine::Vector3 ArmElbowOffset{0, 0, 0};  // m

  ArmPositionOffset GetMultipliedOffsets(float multValue) const {
    return {ArmTargetEuler * multValue, ArmElbowOffset * multValue};
  }
};

/// How a rider sits, beyond what seat, grips and pegs say.
struct Seating {
  float armStretch = 0.9f;  // of arms that reach for the bars: 1 is straight
  float spineBend = 20;     // degrees from seat to neck
  float legStretch = 0.9f;  // as far as legs may straighten
};

struct MotoRigTransforms : RigTransforms {
  engine::Vector3 LeftArmElbowOffset{0, 0, 0}, RightArmElbowOffset{0, 0, 0};  // from the rider
  ArmPositionOffset RightArmAccelerateOffsets;                                // at full throttle
  riders::Seating Seating;
};

/// On every bike that somebody can sit on, in the race and in the garage. Blows let go of it: the
/// bike's animator moves these numbers and the points.
class MotoBikerSitPosition : public engine::Component {
 public:
  MotoRigTransforms Points;

  // 0: the limb holds on to its point; 1: it strikes, and its point goes along with the shoulder
  // (or hip).
  float leftArmFree = 0, rightArmFree = 0;
  float leftLegFree = 0, rightLegFree = 0;
};

}  // namespace riders
