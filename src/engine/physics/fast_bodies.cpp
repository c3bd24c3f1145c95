// Keeps fast bodies from passing through things. At 130 m/s a body moves 2.6 m in a step, which is
// more than half a car. So each fast body first checks its path for this step. If it would hit
// something, it is moved to the first contact, and the step then handles the collision.
#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

// A body that moves less than this in a step is too slow to pass through anything, in metres.
constexpr float ShortestSweep = 0.1f;
// How far a fast body is moved into the object that it hits, so that both touch, in metres.
constexpr float ContactDepth = 0.01f;
// A body is only stopped if it would get deeper into the other object than this, in metres. Without
// this limit, a body that slides along the road would count as hitting the road.
constexpr float HarmlessDepth = 0.05f;

struct Meeting {
  float fraction = 1;
  Vector3 way{0, 0, 0};
};

void LookAlong(const PhysicsCollider::Parts& fast, const PhysicsCollider::Parts& other, Vector3 way,
               const Layers& layers, Meeting& first) {
  if (!fast.CanMeet(other, layers)) return;
  const Pose otherPose = other.ShapePose();
  const Pose pose = fast.ShapePose();
  Bounds bounds = fast.BoundsAt(pose);
  bounds.min = glm::min(bounds.min, bounds.min + way);
  bounds.max = glm::max(bounds.max, bounds.max + way);
  if (!bounds.Touches(other.BoundsAt(otherPose))) return;
  const auto& moving = static_cast<const btConvexShape&>(*fast.bullet);
  const auto hit = SweepAgainst(moving, pose, way, *other.bullet, otherPose);
  if (!hit || hit->fraction <= 0 || hit->fraction >= first.fraction) return;
  const float depth = -glm::dot(way, hit->normal) * (1 - hit->fraction);
  if (depth > HarmlessDepth) first = {hit->fraction, way};
}

}  // namespace

void PhysicsWorld::Parts::StopFastBodies() {
  for (PhysicsBody* body : bodies) {
    if (body->isFast && !body->isKinematic) StopFastBody(body->GetParts());
  }
}

void PhysicsWorld::Parts::StopFastBody(PhysicsBody::Parts& body) {
  Meeting first;
  const Vector3 ownWay = body.velocityBefore * StepTime;
  if (glm::length(ownWay) > ShortestSweep) {
    btVector3 low, high;
    body.rigid.getAabb(low, high);
    const Bounds now{FromBullet(low), FromBullet(high)};
    const Bounds onTheWay{glm::min(now.min, now.min + ownWay), glm::max(now.max, now.max + ownWay)};
    for (PhysicsCollider* other : FindStill(*this, onTheWay)) {
      for (PhysicsCollider* own : body.solids) {
        LookAlong(own->GetParts(), other->GetParts(), ownWay, world.layers, first);
      }
    }
  }
  for (PhysicsBody* other : bodies) {
    const PhysicsBody::Parts& parts = other->GetParts();
    if (&parts == &body || parts.solids.empty()) continue;
    const Vector3 way = (body.velocityBefore - parts.velocityBefore) * StepTime;
    if (glm::length(way) < ShortestSweep) continue;
    // Skips distant bodies early, because comparing positions is faster than comparing bounds.
    const Vector3 apart = parts.pose.position - body.pose.position;
    const float reach = body.reach + parts.reach + glm::length(way);
    if (glm::dot(apart, apart) > reach * reach) continue;
    for (PhysicsCollider* own : body.solids) {
      for (PhysicsCollider* theirs : parts.solids) {
        LookAlong(own->GetParts(), theirs->GetParts(), way, world.layers, first);
      }
    }
  }
  if (first.fraction >= 1) return;
  body.pose.position += first.way * first.fraction + Normalized(first.way) * ContactDepth;
  body.TellPlace();
}

}  // namespace engine
