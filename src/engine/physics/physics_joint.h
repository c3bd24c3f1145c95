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
  /// Position of the joint, relative to the other body. Without another body, it is a position in
  /// the world. If not set, it is calculated from `anchor`.
  std::optional<Vector3> connectedAnchor;
  /// Direction relative to the body. A hinge turns about this axis. For a cone, it is the direction
  /// of the limb.
  Vector3 axis{1, 0, 0};
  // --- only for Hinge
  float lowest = -180, highest = 180;  // limits of the angle, degrees
  // --- only for Cone
  Vector3 coneMiddle{1, 0, 0};  // direction of the cone's middle, relative to the other body
  float coneAngle = 0;          // largest angle between the limb and the cone's middle, degrees
  float twistAngle = 0;         // largest twist of the limb about itself, degrees
  // --- only for Free
  // How far the body can move to each side, along the axes of the other body, in metres.
  Vector3 way{0, 0, 0};
  // Limits of the rotation about the axes of the other body, in degrees. 180 means no limit.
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
