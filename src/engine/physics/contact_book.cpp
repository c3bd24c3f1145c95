/*
 * Turns Bullet's contact manifolds into touches that begin, stay and end. After a step, Read lets
 * Find collect one contact per touching manifold, then goes through them in key order and matches
 * them with the touches remembered from earlier steps. Each report is stored twice, once from each
 * side. Remembered touches hold raw collider pointers, so Forget must run before a collider is
 * deleted.
 */
#include "engine/physics/contact_book.h"

#include <algorithm>
#include <numeric>

#include "engine/physics/bullet_parts.h"

namespace engine {

namespace {

// Colliders on the same body share the id of the body, so a body with several colliders has one
// touch with another object, not one per collider.
uint32_t IdOf(const btCollisionObject& object, const PhysicsCollider& collider) {
  const PhysicsBody* body = BodyOf(object);
  return body ? body->GetParts().id : collider.GetParts().id;
}

// Returns the impulse on the first body at this point, including friction.
Vector3 ImpulseOf(const btManifoldPoint& point) {
  return FromBullet(point.m_normalWorldOnB * point.m_appliedImpulse +
                    point.m_lateralFrictionDir1 * point.m_appliedImpulseLateral1 +
                    point.m_lateralFrictionDir2 * point.m_appliedImpulseLateral2);
}

// Gives the velocity of a point on the body before the step, since the step has already changed
// the current one. Spin {0, 2, 0} at an offset of {1, 0, 0} adds {0, 0, -2}. Without a body the
// point is at rest.
Vector3 VelocityBefore(const PhysicsBody* body, Vector3 point) {
  if (!body) return Zero;
  const PhysicsBody::Parts& parts = body->GetParts();
  const Vector3 center = FromBullet(parts.rigid.getCenterOfMassPosition());
  return parts.velocityBefore + glm::cross(parts.spinBefore, point - center);
}

// Swaps the sides and flips each vector that depends on the side, while the phase stays the same.
Contact SeenFromOther(const Contact& contact) {
  Contact other = contact;
  std::swap(other.collider, other.other);
  std::swap(other.body, other.otherBody);
  other.impulse = -contact.impulse;
  other.relativeVelocity = -contact.relativeVelocity;
  for (Contact::Point& point : other.points) point.normal = -point.normal;
  return other;
}

// Adds the contact points of two colliders to `contact`. Returns false if they are close but do not
// touch.
bool Fill(Contact& contact, const btPersistentManifold& manifold) {
  const btCollisionObject& a = *manifold.getBody0();
  const btCollisionObject& b = *manifold.getBody1();
  // Starts below zero so that a touching point with no impulse can still set the colliders. If
  // each point is skipped, they stay unset and Fill returns false.
  float strongest = -1;
  for (int i = 0; i < manifold.getNumContacts(); ++i) {
    const btManifoldPoint& point = manifold.getContactPoint(i);
    // Bullet also keeps points that are merely close. A point with a gap counts only if it carried
    // an impulse in this step.
    if (point.m_appliedImpulse <= 0 && point.getDistance() > 0) continue;
    const Vector3 normal = FromBullet(point.m_normalWorldOnB);
    const Vector3 position = FromBullet(point.getPositionWorldOnB());
    contact.impulse += ImpulseOf(point);
    // Only the list of points is limited. The impulse above is added for points that no longer
    // fit, so the total stays complete.
    if (contact.pointCount < int(contact.points.size())) {
      contact.points[contact.pointCount++] = {position, normal};
    }
    if (point.m_appliedImpulse <= strongest) continue;
    strongest = point.m_appliedImpulse;
    contact.collider = ColliderOf(a, point.m_index0);
    contact.other = ColliderOf(b, point.m_index1);
    contact.body = BodyOf(a);
    contact.otherBody = BodyOf(b);
    contact.relativeVelocity =
        VelocityBefore(contact.otherBody, position) - VelocityBefore(contact.body, position);
  }
  return contact.collider && contact.other;
}

}  // namespace

ContactBook::ContactBook() = default;
ContactBook::~ContactBook() = default;

void ContactBook::Read(btDispatcher& dispatcher, int step) {
  contacts.clear();
  Find(dispatcher, step);
  for (uint32_t index : _order) {
    Contact& contact = _found[index];
    const uint64_t key = _keys[index];
    auto touch = std::ranges::lower_bound(_touches, key, {}, &Touch::key);
    const bool isNew = touch == _touches.end() || touch->key != key;
    // Inserting at the lower bound keeps _touches sorted, which the searches rely on. It may also
    // move the vector's memory, so the iterator has to be replaced. A second contact with the same
    // key finds this touch and becomes Stay.
    if (isNew) touch = _touches.insert(touch, Touch{.key = key});
    touch->collider = contact.collider;
    touch->other = contact.other;
    touch->lastStep = step;
    contact.phase = isNew ? TouchPhase::Begin : TouchPhase::Stay;
    Report(contact);
  }
  std::erase_if(_touches, [&](const Touch& touch) {
    // A touch last seen in step 10 survives through step 14 and ends in step 15. If contact
    // returns in step 13, it goes on as Stay without a new Begin.
    if (step - touch.lastStep < StepsUntilEnd) return false;
    Report({.phase = TouchPhase::End,
            .collider = touch.collider,
            .other = touch.other,
            .body = touch.collider->Body(),
            .otherBody = touch.other->Body()});
    return true;
  });
}

void ContactBook::Find(btDispatcher& dispatcher, int step) {
  _found.clear();
  _keys.clear();
  for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
    const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
    if (manifold.getNumContacts() == 0) continue;
    Contact contact;
    if (!Fill(contact, manifold)) continue;
    const uint32_t a = IdOf(*manifold.getBody0(), *contact.collider);
    const uint32_t b = IdOf(*manifold.getBody1(), *contact.other);
    // The smaller id goes into the upper half, so the key does not depend on Bullet's order. Ids 7
    // and 3 give the same key as 3 and 7.
    const uint64_t key = uint64_t(std::min(a, b)) << 32 | std::max(a, b);
    if (!manifold.getBody0()->isActive() && !manifold.getBody1()->isActive()) {
      // Both bodies sleep. Keeps their touch, but reports nothing.
      auto touch = std::ranges::lower_bound(_touches, key, {}, &Touch::key);
      // Without this, a resting pair would reach StepsUntilEnd and report an end although it still
      // touches.
      if (touch != _touches.end() && touch->key == key) touch->lastStep = step;
      continue;
    }
    // Stores the contact as seen from the object with the smaller id, so that a touch keeps its
    // sides even if Bullet swaps the bodies.
    _found.push_back(a < b ? contact : SeenFromOther(contact));
    _keys.push_back(key);
  }
  _order.resize(_found.size());
  std::iota(_order.begin(), _order.end(), 0);
  // Sorts indices instead of whole contacts. The index breaks ties between equal keys, because
  // ranges::sort does not keep their order.
  std::ranges::sort(_order, {}, [&](uint32_t index) { return std::pair(_keys[index], index); });
}

void ContactBook::Report(const Contact& contact) {
  contacts.push_back(contact);
  contacts.push_back(SeenFromOther(contact));
}

void ContactBook::Forget(const PhysicsCollider& collider) {
  std::erase_if(_touches, [&](const Touch& touch) {
    return touch.collider == &collider || touch.other == &collider;
  });
}

}  // namespace engine
