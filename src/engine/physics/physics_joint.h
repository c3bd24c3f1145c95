// Holds two bodies together at a point and limits how far they can turn.
//
//   PhysicsJoint elbow(forearm, &upperArm, JointSettings::Hinge({0, 0.12f, 0}, Right, -2, 138));
//   PhysicsJoint hook(trailer, &car, JointSettings::Ball({0, 0.4f, 2}));
//
// All angles are 0 at the moment when the joint is created. Joined bodies do not collide with each
// other.
#pragma once
#include <memory>
#include <optional>

#include "engine/math.h"

namespace engine {

class PhysicsBody;

struct JointSettings {
  enum class Kind { Fixed, Ball, Hinge, Cone, Free };

  Kind kind = Kind::Fixed;
  Vector3 anchor{0, 0, 0};  // position of the joint, relative to the body
  /// The same point relative to the other body, or to the world if there is none. If it is missing,
  /// it is calculated from `anchor`.
  std::optional<Vector3> connectedAnchor;
  /// The axis relative to the body. A hinge turns about it. For a cone, it is the direction of the
  /// limb.
  Vector3 axis{1, 0, 0};
  float lowest = -180, highest = 180;  // hinge: limits of its angle, degrees
  Vector3 coneMiddle{1, 0, 0};         // cone: direction of its middle, relative to the other body
  // Cone: largest angle between the limb and the middle, in degrees.
  float coneAngle = 0;
  float twistAngle = 0;  // cone: largest twist of the body, in degrees
  Vector3 way{0, 0, 0};  // free: m that the body may move to each side along the other body's axes
  // Free: limits of the rotation about the same axes, in degrees. 180 means no limit.
  Vector3 lowestTurn{0, 0, 0}, highestTurn{0, 0, 0};
  bool doCollide = false;

  static JointSettings Fixed(Vector3 anchor = Zero);
  static JointSettings Hinge(Vector3 anchor, Vector3 axis, float lowest = -180,
                             float highest = 180);
  /// Creates a joint for hips, shoulders and necks. If the limb is outside the cone at the start,
  /// the cone becomes wider.
  static JointSettings Cone(Vector3 anchor, Vector3 limb, Vector3 coneMiddle, float coneAngle,
                            float twistAngle);
  /// Creates a joint at which the body can turn freely about a point.
  static JointSettings Ball(Vector3 anchor);
};

class PhysicsJoint {
 public:
  PhysicsJoint() = default;
  /// Joins `body` to `other`. If `other` is null, joins it to a fixed point in the world.
  PhysicsJoint(PhysicsBody& body, PhysicsBody* other, const JointSettings& settings) {
    Connect(body, other, settings);
  }
  ~PhysicsJoint() { Disconnect(); }
  PhysicsJoint(const PhysicsJoint&) = delete;

  void Connect(PhysicsBody& body, PhysicsBody* other, const JointSettings& settings);
  void Disconnect();

  PhysicsBody* Body() const;
  PhysicsBody* Other() const;
  Vector3 Anchor() const;
  Vector3 ConnectedAnchor() const;
  /// Returns the distance between the two ends of the joint. It should be almost 0.
  Vector3 Gap() const;

  struct Parts;

 private:
  friend class PhysicsBody;
  friend class PhysicsWorld;
  std::shared_ptr<Parts> _parts;  // shared_ptr, because it accepts an incomplete type here
};

}  // namespace engine
