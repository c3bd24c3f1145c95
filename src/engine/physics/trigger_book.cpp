/*
 * Finds the pairs of touching colliders in which at least one is a trigger, and reports how they
 * changed since the last step. Read() keeps the old pairs, collects the new ones and walks through
 * both in order of their keys. Candidates come from a list sorted along z, which holds the
 * colliders of bodies and the still triggers; still solid colliders are looked up around each
 * moving trigger instead. Forget() makes the list stale, and the next Read() builds it again.
 */
#include "engine/physics/trigger_book.h"

#include <algorithm>
#include <utility>

#include "engine/physics/bullet_parts.h"

namespace engine {

TriggerBook::TriggerBook() = default;
TriggerBook::~TriggerBook() = default;

void TriggerBook::Read(const PhysicsWorld& world) {
  touches.clear();
  if (_isListStale) ListAll(world);
  // The old pairs are already sorted from the last call, and Forget() erases without changing
  // their order. The walk below depends on that.
  std::swap(_inside, _before);
  _inside.clear();
  if (_triggerCount > 0) FindNeighbours(world);

  std::ranges::sort(_inside, {}, &Pair::key);
  auto before = _before.begin();
  // With old keys 1, 2 and new keys 2, 3, this reports End for 1, Stay for 2 and Begin for 3.
  for (const Pair& pair : _inside) {
    for (; before != _before.end() && before->key < pair.key; ++before) {
      Report(TouchPhase::End, *before);
    }
    const bool wasInside = before != _before.end() && before->key == pair.key;
    if (wasInside) ++before;
    Report(wasInside ? TouchPhase::Stay : TouchPhase::Begin, pair);
  }
  for (; before != _before.end(); ++before) Report(TouchPhase::End, *before);
}

void TriggerBook::ListAll(const PhysicsWorld& world) {
  _isListStale = false;
  _isInOrder = false;
  _entries.clear();
  _triggerCount = 0;
  const auto add = [&](PhysicsCollider* collider, bool isStill) {
    const bool isTrigger = collider->IsTrigger();
    _entries.push_back({.collider = collider, .isTrigger = isTrigger, .isStill = isStill});
    _triggerCount += isTrigger;
    if (!isStill) return;
    Entry& entry = _entries.back();
    // Still triggers get their pose and bounds only here, so the list must be made again if one of
    // them moves.
    entry.pose = collider->GetParts().ShapePose();
    entry.bounds = collider->GetParts().BoundsAt(entry.pose);
  };
  for (PhysicsBody* body : world.Bodies()) {
    for (PhysicsCollider* collider : body->Colliders()) {
      if (collider->IsEnabled()) add(collider, false);
    }
  }
  _stillLayers = 0;
  for (PhysicsCollider* collider : world.GetParts().still) {
    if (!collider->IsEnabled()) continue;
    if (collider->IsTrigger())
      add(collider, true);
    else
      _stillLayers |= LayerBit(collider->Layer());
  }
}

void TriggerBook::Follow(Entry& entry) {
  const PhysicsCollider::Parts& collider = entry.collider->GetParts();
  const PhysicsBody::Parts& body = collider.body->GetParts();
  const Pose before = collider.ShapePose(body.previous);
  entry.pose = collider.ShapePose(body.pose);
  entry.way = entry.pose.position - before.position;
  entry.bounds = collider.BoundsAt(entry.pose);
  // Stretches the bounds back over the path of this step. A box from 3 to 4 that moved by 3 now
  // covers 0 to 4, so fast colliders still find what they passed.
  entry.bounds.min = glm::min(entry.bounds.min, entry.bounds.min - entry.way);
  entry.bounds.max = glm::max(entry.bounds.max, entry.bounds.max - entry.way);
}

void TriggerBook::FindNeighbours(const PhysicsWorld& world) {
  for (Entry& entry : _entries) {
    if (!entry.isStill) Follow(entry);
  }
  // A new list gets a full sort. The id settles ties, so the order is the same in every run.
  if (!std::exchange(_isInOrder, true))
    std::ranges::sort(_entries, {}, [](const Entry& entry) {
      return std::pair(entry.bounds.min.z, entry.collider->GetParts().id);
    });
  // Sorts the list by inserting each entry. This is fast, because most of the list is already in
  // order.
  for (size_t i = 1; i < _entries.size(); ++i) {
    for (size_t j = i; j > 0 && _entries[j].bounds.min.z < _entries[j - 1].bounds.min.z; --j) {
      std::swap(_entries[j], _entries[j - 1]);
    }
  }
  for (size_t i = 0; i < _entries.size(); ++i) {
    const Entry& a = _entries[i];
    if (a.isTrigger && !a.isStill) LookAtStill(world, a);
    // Stops at the first entry that starts beyond the end of `a`, because all later ones start at
    // least as far away.
    for (size_t j = i + 1; j < _entries.size() && _entries[j].bounds.min.z <= a.bounds.max.z; ++j) {
      const Entry& b = _entries[j];
      if ((a.isTrigger || b.isTrigger) && !(a.isStill && b.isStill)) Look(world, a, b);
    }
  }
}

void TriggerBook::LookAtStill(const PhysicsWorld& world, const Entry& trigger) {
  // Saves the search if no still solid collider is on a layer that the trigger can meet.
  if (!(world.layers.MetBy(trigger.collider->Layer()) & _stillLayers)) return;
  for (PhysicsCollider* collider : FindStill(world.GetParts(), trigger.bounds)) {
    const PhysicsCollider::Parts& parts = collider->GetParts();
    const Pose pose = parts.ShapePose();
    Look(world, trigger,
         {.collider = collider, .isStill = true, .pose = pose, .bounds = parts.BoundsAt(pose)});
  }
}

void TriggerBook::Look(const PhysicsWorld& world, const Entry& a, const Entry& b) {
  if (!a.bounds.Touches(b.bounds)) return;
  const PhysicsCollider::Parts& first = a.collider->GetParts();
  const PhysicsCollider::Parts& second = b.collider->GetParts();
  // Colliders of one body do not trigger each other. Two colliders without a body pass this test.
  if (first.body && first.body == second.body) return;
  if (!first.IsPresent() || !second.IsPresent() || !first.CanMeet(second, world.layers)) return;
  if (!DoOverlap(*first.bullet, a.pose, *second.bullet, b.pose)) {
    // Checks the path of `a` relative to `b`, because `a` may have passed through `b` since the
    // last step. If `a` moved less than this, in metres, it cannot have passed through.
    constexpr float ShortestSweep = 0.02f;
    // Treats `b` as resting at its new pose. If both moved 1 m the same way, this is zero and no
    // sweep is needed.
    const Vector3 way = a.way - b.way;
    if (glm::length(way) < ShortestSweep) return;
    const Pose from{a.pose.position - way, a.pose.rotation};
    const auto& moving = static_cast<const btConvexShape&>(*first.bullet);
    if (!SweepAgainst(moving, from, way, *second.bullet, b.pose)) return;
  }
  // The smaller id goes into the upper 32 bits, so ids 7 and 3 give the same key in either order.
  const bool isInOrder = first.id < second.id;
  _inside.push_back(
      {.key = uint64_t(std::min(first.id, second.id)) << 32 | std::max(first.id, second.id),
       .collider = isInOrder ? a.collider : b.collider,
       .other = isInOrder ? b.collider : a.collider});
}

void TriggerBook::Report(TouchPhase phase, const Pair& pair) {
  touches.push_back({phase, pair.collider, pair.other});
  touches.push_back({phase, pair.other, pair.collider});
}

// Drops the pairs at once, so no End follows and no pointer to the collider is used later.
// `_before` can stay as it is, because Read() replaces it before use.
void TriggerBook::Forget(const PhysicsCollider& collider) {
  _isListStale = true;
  std::erase_if(_inside, [&](const Pair& pair) {
    return pair.collider == &collider || pair.other == &collider;
  });
}

}  // namespace engine
