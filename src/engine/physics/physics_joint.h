// Holds two bodies together at a point and limits how far they can turn.
//
//   PhysicsJoint elbow(forearm, &upperArm, JointSettings::Hinge({0, 0.12f, 0}, Right, -2, 138));
//   PhysicsJoint hook(trailer, &car, JointSettings::Ball({0, 0.4f, 2}));
//
// Angles are 0 as the bodies stand when the joint is made. Joined bodies do not collide.
#pragma once
#include <memory>
#include <optional>

#include "engine/math.h"

namespace engine {

class PhysicsBody;

struct JointSettings {
  enum class Kind { Fixed, Ball, Hinge, Cone, Free };

  Kind kind = Kind::Fixed;
  Vector3 anchor{0, 0, 0};  // relative to the body
  /// The same point relative to the other body, or to the world if there is none. If it is missing,
  /// it is calculated from `anchor`.
  std::optional<Vector3> connectedAnchor;
  /// Relative to the body. A hinge turns about this axis. For a cone it is the limb's direction.
  Vector3 axis{1, 0, 0};
  float lowest = -180, highest = 180;  // hinge: degrees about the axis
  Vector3 coneMiddle{1, 0, 0};         // cone: relative to the other body
  float coneAngle = 0;                 // cone: degrees between the limb and the middle, at most
  float twistAngle = 0;                // cone: degrees that the body can twist
  Vector3 way{0, 0, 0};                // free: m to each side along the other body's axes
  Vector3 lowestTurn{0, 0, 0}, highestTurn{0, 0, 0};  // free: degrees about them; 180 is no limit
  bool doCollide = false;

  static JointSettings Fixed(Vector3 anchor = Zero);
  static JointSettings Hinge(Vector3 anchor, Vector3 axis, float lowest = -180,
                             float highest = 180);
  /// For hips, shoulders and necks. If the limb is outside the cone now, the cone grows.
  static JointSettings Cone(Vector3 anchor, Vector3 limb, Vector3 coneMiddle, float coneAngle,
                            float twistAngle);
  /// Lets the body turn freely about a point.
  static JointSettings Ball(Vector3 anchor);
};

class PhysicsJoint {
 public:
  PhysicsJoint() = default;
  /// `other` may be null. The body is then joined to a fixed point in the world.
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
  /// Distance between the two ends of the joint. It should be almost 0.
  Vector3 Gap() const;

  struct Parts;

 private:
  friend class PhysicsBody;
  friend class PhysicsWorld;
  std::shared_ptr<Parts> _parts;  // shared_ptr, because it accepts an incomplete type here
};

}  // namespace engine
