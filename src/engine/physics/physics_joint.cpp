/*
 * Turns joint settings into Bullet constraints. Connect stores the anchors and the joint's
 * rotation as seen from each body, then enters the joint in the lists of its bodies. Refresh keeps
 * a constraint only while both bodies are in the same world, and has Make build a new one when the
 * world or the frame of a body has changed. Disconnect undoes all this. Without another body, the
 * world itself takes its place, at the origin and unturned.
 */
#include "engine/physics/physics_joint.h"

#include <algorithm>

#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

// A joint keeps a limb inside a cone. If the limb starts outside, the cone is made wide enough for
// the limb, plus this many degrees.
constexpr float ConeRoom = 1;

// Converts a pose relative to the body into Bullet's frame for it. With an unturned frame at {0,
// 0.5, 0}, an anchor at {0, 2, 0} becomes {0, 1.5, 0}. Without a body, the pose is already in the
// world.
btTransform InFrame(const PhysicsBody* body, const Pose& pose) {
  return ToBullet(body ? Inverse(body->GetParts().frame) * pose : pose);
}

Pose PoseOf(const PhysicsBody* body) {
  return body ? body->GetPose() : Pose();
}

}  // namespace

JointSettings JointSettings::Fixed(Vector3 anchor) {
  return {.anchor = anchor};
}

JointSettings JointSettings::Hinge(Vector3 anchor, Vector3 axis, float lowest, float highest) {
  return {
      .kind = Kind::Hinge, .anchor = anchor, .axis = axis, .lowest = lowest, .highest = highest};
}

JointSettings JointSettings::Cone(Vector3 anchor, Vector3 limb, Vector3 coneMiddle, float coneAngle,
                                  float twistAngle) {
  return {.kind = Kind::Cone,
          .anchor = anchor,
          .axis = limb,
          .coneMiddle = coneMiddle,
          .coneAngle = coneAngle,
          .twistAngle = twistAngle};
}

JointSettings JointSettings::Ball(Vector3 anchor) {
  return {.kind = Kind::Ball, .anchor = anchor};
}

void PhysicsJoint::Connect(PhysicsBody& body, PhysicsBody* other, const JointSettings& settings) {
  if (&body == other) throw std::invalid_argument("A joint needs two different bodies");
  Disconnect();
  _parts = std::make_shared<Parts>();
  _parts->joint = this;
  _parts->body = &body;
  _parts->other = other;
  _parts->settings = settings;
  const Pose pose = body.GetPose();
  const Pose otherPose = PoseOf(other);
  if (!settings.connectedAnchor) {
    // Makes the gap 0 at the start. With unturned bodies at heights 1 and 3 and an anchor 0.5
    // above the first, the joint is at 1.5, so the connected anchor is at -1.5.
    _parts->settings.connectedAnchor = otherPose.PointToLocal(pose.PointToWorld(settings.anchor));
  }
  // Both rotations describe the same joint axes, with x along the joint's axis: `turn` as seen
  // from the body, `otherTurn` as seen from the other body. So the joint's angles start at 0.
  _parts->turn = FromToRotation(Right, Normalized(settings.axis));
  _parts->otherTurn = glm::conjugate(otherPose.rotation) * pose.rotation * _parts->turn;
  if (settings.kind == JointSettings::Kind::Cone) {
    // Bending is measured from the middle of the cone. Twisting is measured from the present pose,
    // so it is 0 at first.
    const Vector3 limb = _parts->otherTurn * Right;
    const Vector3 middle = Normalized(settings.coneMiddle);
    _parts->otherTurn = FromToRotation(limb, middle) * _parts->otherTurn;
    // A limb 55 degrees off the middle widens a cone of 40 to 56. A limb 10 degrees off leaves it
    // at 40.
    _parts->settings.coneAngle = std::max(settings.coneAngle, Angle(limb, middle) + ConeRoom);
  }
  body.GetParts().joints.push_back(_parts.get());
  if (other) other->GetParts().joints.push_back(_parts.get());
  _parts->Refresh();
}

void PhysicsJoint::Disconnect() {
  if (!_parts) return;
  _parts->Remove();
  std::erase(_parts->body->GetParts().joints, _parts.get());
  if (_parts->other) std::erase(_parts->other->GetParts().joints, _parts.get());
  // A sleeping body would otherwise stay where the joint held it.
  _parts->body->WakeUp();
  if (_parts->other) _parts->other->WakeUp();
  _parts.reset();
}

PhysicsBody* PhysicsJoint::Body() const {
  return _parts ? _parts->body : nullptr;
}
// Needs a connected joint, as do ConnectedAnchor and Gap.
Vector3 PhysicsJoint::Anchor() const {
  return _parts->settings.anchor;
}
Vector3 PhysicsJoint::ConnectedAnchor() const {
  return *_parts->settings.connectedAnchor;
}

// The result is a vector in the axes of the world, from the end on the body to the end on the
// other body.
Vector3 PhysicsJoint::Gap() const {
  return PoseOf(_parts->other).PointToWorld(ConnectedAnchor()) -
         _parts->body->GetPose().PointToWorld(Anchor());
}

void PhysicsJoint::Parts::Remove() {
  if (constraint) world->GetParts().bullet.removeConstraint(constraint.get());
  constraint.reset();
  world = nullptr;
}

void PhysicsJoint::Parts::Refresh() {
  PhysicsWorld* common = body->GetWorld();
  if (other && other->GetWorld() != common) common = nullptr;
  const Pose frame = body->GetParts().frame;
  const Pose otherFrame = other ? other->GetParts().frame : Pose();
  // The constraint holds its anchors relative to the frames, so a changed frame makes it outdated
  // even in the same world.
  if (common == world && frame == toldFrame && otherFrame == toldOtherFrame) return;
  Remove();
  toldFrame = frame;
  toldOtherFrame = otherFrame;
  if (!common) return;
  world = common;
  constraint = Make();
  // Bullet's second argument turns collisions between the two bodies off, hence the negation.
  world->GetParts().bullet.addConstraint(constraint.get(), !settings.doCollide);
}

std::unique_ptr<btTypedConstraint> PhysicsJoint::Parts::Make() const {
  btRigidBody& a = other ? other->GetParts().rigid : btTypedConstraint::getFixedBody();
  btRigidBody& b = body->GetParts().rigid;
  const Pose atBody{settings.anchor, turn};
  const Pose atOther{*settings.connectedAnchor, otherTurn};
  switch (settings.kind) {
    case JointSettings::Kind::Ball:
      return std::make_unique<btPoint2PointConstraint>(a, b, InFrame(other, atOther).getOrigin(),
                                                       InFrame(body, atBody).getOrigin());
    case JointSettings::Kind::Hinge: {
      // Turns the axes, because Bullet's hinges turn about z and in the other direction.
      const Pose about{Zero, FromToRotation(Forward, -Right)};
      auto hinge = std::make_unique<btHingeConstraint>(a, b, InFrame(other, atOther * about),
                                                       InFrame(body, atBody * about));
      // Limits from -2 to 138 span 140 degrees and are set. The default from -180 to 180 spans
      // 360, so the hinge turns freely.
      if (settings.highest - settings.lowest < 360) {
        hinge->setLimit(settings.lowest * DegreesToRadians, settings.highest * DegreesToRadians);
      }
      return hinge;
    }
    case JointSettings::Kind::Cone: {
      auto cone = std::make_unique<btConeTwistConstraint>(a, b, InFrame(other, atOther),
                                                          InFrame(body, atBody));
      // Equal spans make the cone round. Bullet twists about x, the axis that `turn` lays along
      // the limb.
      const float span = settings.coneAngle * DegreesToRadians;
      cone->setLimit(span, span, settings.twistAngle * DegreesToRadians);
      return cone;
    }
    // Fixed differs from Free only in its settings: the default limits of 0 lock all six axes.
    case JointSettings::Kind::Fixed:
    case JointSettings::Kind::Free: {
      // The joint has no rotation of its own: it uses the axes of the other body, because the
      // limits refer to them.
      const Pose own{*settings.connectedAnchor, NoRotation};
      // `turn` cancels out here, which leaves the other body's rotation at the time of Connect, as
      // seen from this body. Both frames therefore have the same axes at first.
      const Pose onBody{settings.anchor, turn * glm::conjugate(otherTurn)};
      auto free = std::make_unique<btGeneric6DofSpring2Constraint>(a, b, InFrame(other, own),
                                                                   InFrame(body, onBody));
      free->setLinearLowerLimit(ToBullet(-settings.way));
      free->setLinearUpperLimit(ToBullet(settings.way));
      for (int axis = 0; axis < 3; ++axis) {
        const float low = settings.lowestTurn[axis], high = settings.highestTurn[axis];
        // True if there is no limit. Bullet turns a limit off if its lower value is above its upper
        // value.
        const bool isFree = high - low >= 360;
        free->setLimit(3 + axis, isFree ? 1 : low * DegreesToRadians,
                       isFree ? -1 : high * DegreesToRadians);
      }
      return free;
    }
  }
  return nullptr;
}

}  // namespace engine
