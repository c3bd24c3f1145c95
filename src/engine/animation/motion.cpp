/*
 * Applies distances to scene objects and to fields of components, and takes them back. Each move
 * reads the current value as home, writes the animated value, and stores both in `kept`: the
 * animated value first, home from index 4. Going home restores home only if the animated value is
 * still in place. A property must go home before its next move, or that move would take the
 * animated value as home.
 */
#include "engine/animation/motion.h"

#include <algorithm>
#include <cstring>

#include "engine/scene/scene_object.h"

namespace engine {

namespace {

enum Property { Position, Turn, Scale };

/// Restores the value from before the animation, unless other code has changed it meanwhile.
void PutBack(const float* seen, const float* home, float* place, int count) {
  if (std::equal(seen, seen + count, place)) std::copy(home, home + count, place);
}

/// True if two rotations are almost equal. Exact equality would fail, because setting a rotation
/// may change its last digit.
bool IsSame(const Quaternion& one, const Quaternion& other) {
  constexpr float Rounding = 1e-6f;
  for (int i = 0; i < 4; ++i)
    if (std::abs(one[i] - other[i]) > Rounding) return false;
  return true;
}

struct SceneMover {
  static void Move(void* thing, int property, const detail::Distance& distance, float* kept) {
    Transform& transform = static_cast<SceneObject*>(thing)->transform;
    const float* far = distance.numbers;
    if (property == Turn) {
      const Quaternion home = transform.LocalRotation();
      // The extra turn stands on the right of the product, so it is about the object's own axes.
      transform.SetLocalRotation(home * FromEuler(far[0], far[1], far[2]));
      // Reads the rotation back instead of keeping the product, because `GoHome` must compare with
      // what the transform really returns.
      Write(kept, transform.LocalRotation(), home);
    } else if (property == Scale) {
      const Vector3 home = transform.LocalScale();
      // The distance is the factor minus 1, as `Shift::Parts` stores it: 0.5 arrives as -0.5 and
      // gives home * 0.5.
      transform.SetLocalScale(home * (1 + far[0]));
      Write(kept, transform.LocalScale(), home);
    } else {
      const Vector3 home = transform.LocalPosition();
      transform.SetLocalPosition(home + Vector3{far[0], far[1], far[2]});
      Write(kept, transform.LocalPosition(), home);
    }
  }

  static void GoHome(void* thing, int property, const float* kept) {
    Transform& transform = static_cast<SceneObject*>(thing)->transform;
    if (property == Turn) {
      if (IsSame(transform.LocalRotation(), Read<Quaternion>(kept)))
        transform.SetLocalRotation(Read<Quaternion>(kept + 4));
    } else if (property == Scale) {
      if (transform.LocalScale() == Read<Vector3>(kept))
        transform.SetLocalScale(Read<Vector3>(kept + 4));
    } else {
      if (transform.LocalPosition() == Read<Vector3>(kept))
        transform.SetLocalPosition(Read<Vector3>(kept + 4));
    }
  }

  template <class Value>
  static void Write(float* kept, const Value& seen, const Value& home) {
    std::memcpy(kept, &seen, sizeof seen);
    // Home starts at index 4 for all types, because a quaternion fills the first four floats.
    // `kept` therefore needs room for eight.
    std::memcpy(kept + 4, &home, sizeof home);
  }
  template <class Value>
  static Value Read(const float* kept) {
    Value value;
    std::memcpy(&value, kept, sizeof value);
    return value;
  }
};

template <int Count>
constexpr detail::Mover FieldMoverOf{
    .move =
        [](void* thing, int, const detail::Distance& distance, float* kept) {
          auto* field = static_cast<float*>(thing);
          // Home must be saved before the loop below overwrites the field.
          std::copy(field, field + Count, kept + 4);
          // Halfway from a home of 3 to a goal of 0.1, numbers[0] is 0.05 and numbers[4] is 0.5,
          // so the field becomes 3 * 0.5 + 0.05 = 1.55.
          for (int i = 0; i < Count; ++i) kept[i] = field[i] = distance.From(field[i], i);
        },
    .goHome = [](void* thing, int,
                 const float* kept) { PutBack(kept, kept + 4, static_cast<float*>(thing), Count); },
    .hidesMotionFromUpdates = true};

}  // namespace

detail::Target detail::TargetOf(SceneObject& object) {
  // Static, because the returned target keeps a pointer to it.
  static constexpr Mover mover{&SceneMover::Move, &SceneMover::GoHome, true};
  return {&object, object.GetHandle(), &mover};
}

detail::Target detail::TargetOf(Component& component) {
  return TargetOf(component.object);
}

const detail::Mover& detail::FieldMover(int count) {
  static constexpr const Mover* movers[]{&FieldMoverOf<1>, &FieldMoverOf<2>, &FieldMoverOf<3>,
                                         &FieldMoverOf<4>};
  // `count` must be 1 to 4, as there is no check here.
  return *movers[count - 1];
}

int Shift::Parts(detail::Part* parts) const {
  int count = 0;
  // Only x tells whether a position or turn was given. Its y and z are then used as they are.
  if (IsSaid(position.x))
    parts[count++] = {Property::Position, {{position.x, position.y, position.z}}};
  if (IsSaid(turn.x)) parts[count++] = {Property::Turn, {{turn.x, turn.y, turn.z}}};
  if (IsSaid(scale)) parts[count++] = {Property::Scale, {{scale - 1}}};
  return count;
}

}  // namespace engine
