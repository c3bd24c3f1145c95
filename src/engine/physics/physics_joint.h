// Holds two bodies together at a point and says how far they may bend.
//
//   PhysicsJoint elbow(forearm, &upperArm, JointSettings::Hinge({0, 0.12f, 0}, Right, -2, 138));
//   PhysicsJoint hook(trailer, &car, JointSettings::Ball({0, 0.4f, 2}));
//
// Angles count from how the two stand when the joint is made. Joined bodies do not collide.
#pragma once
#include <memory>
#include <optional>

#include "engine/math.h"

namespace engine {

class PhysicsBody;

struct JointSettings {
  enum class Kind { Fixed, Ball, Hinge, Cone, Free };

  Kind kind = Kind::Fixed;
  Vector3 anchor{0, 0, 0};  // from the body
  /// From the other body, or from the world if there is none. Left out, it is where the anchor is
  /// now.
  std::optional<Vector3> connectedAnchor;
  Vector3 axis{1, 0, 0};  // from the body. Hinge: turns about it. Cone: the limb's direction
  float lowest = -180, highest = 180;  // hinge, degrees about the axis
  Vector3 coneMiddle{1, 0, 0};         // cone, from the other body
  float coneAngle = 0;                 // cone: the axis stays this near to its middle, degrees
  float twistAngle = 0;                // cone: the body turns this far about the axis, degrees
  Vector3 way{0, 0, 0};                // free: metres to each side along the other's axes
  Vector3 lowestTurn{0, 0, 0}, highestTurn{0, 0, 0};  // free: degrees about them; 180 is no limit
  bool doCollide = false;

  static JointSettings Fixed(Vector3 anchor = Zero);
  static JointSettings Hinge(Vector3 anchor, Vector3 axis, float lowest = -180,
                             float highest = 180);
  /// For hips, shoulders and necks. If the limb is outside its cone now, the cone grows to hold it.
  static JointSettings Cone(Vector3 anchor, Vector3 limb, Vector3 coneMiddle, float coneAngle,
                            float twistAngle);
  /// Turns freely about a point.
  static JointSettings Ball(Vector3 anchor);
};

class PhysicsJoint {
 public:
  PhysicsJoint() = default;
  /// Without another body it hangs in the world.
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
  /// From the body's end of the joint to the other's; should be nearly nothing.
  Vector3 Gap() const;

  struct Parts;

 private:
  friend class PhysicsBody;
  friend class PhysicsWorld;
  std::shared_ptr<Parts> _parts;  // shared, so that it is complete only where it is made
};

}  // namespace engine
