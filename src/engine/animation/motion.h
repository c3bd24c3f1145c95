// Describes what an animator can move, and how far from home. Examples from templates:
//
//   .From(trick, {.x = 500, .alpha = 0}, 0.2)           // a rectangle: see ui/rectangle.h
//   .To(stand, {.turn = {0, 360, 0}}, 8, Ease::Linear)  // any object or component in the scene
//   .To(lamp, &Lamp::strength, 3, 0.1)                  // any number, vector or colour of a
//                                                       // component
//
// Properties that are not named stay unchanged.
#pragma once
#include <limits>
#include <span>
#include <type_traits>

#include "engine/math.h"
#include "engine/scene/ref.h"

namespace engine {

class Component;
class SceneObject;

inline constexpr float Unsaid = std::numeric_limits<float>::quiet_NaN();
inline bool IsSaid(float value) {
  return !std::isnan(value);
}

namespace detail {

/// A distance from home. All zeros mean home. Colours and some other values are not moved but
/// replaced. The fifth number is then the weight of the new value, 0 to 1.
struct Distance {
  float numbers[5] = {};

  bool IsNone() const {
    for (float number : numbers)
      if (number != 0) return false;
    return true;
  }
  static Distance Between(const Distance& from, const Distance& to, float share) {
    Distance result;
    for (int i = 0; i < 5; ++i)
      result.numbers[i] = from.numbers[i] + (to.numbers[i] - from.numbers[i]) * share;
    return result;
  }
  static Distance Value(float x, float y = 0, float z = 0, float w = 0) {
    return {{x, y, z, w, 1}};
  }
  /// Returns the value, blended from `home` toward the replacement.
  float From(float home, int number = 0) const { return home * (1 - numbers[4]) + numbers[number]; }
};

struct Part {
  int property;
  Distance distance;
};

/// Functions that animate one kind of object.
struct Mover {
  /// Applies a distance to the object. `kept` has room for the home value.
  void (*move)(void* thing, int property, const Distance& distance, float* kept);
  void (*goHome)(void* thing, int property, const float* kept);
  /// True if the home value is restored before the updates of the next frame. If false, the
  /// animated value stays until the next animation.
  bool isHomeInUpdates;
};

struct Target {
  void* thing;
  Handle handle;
  const Mover* mover;
};

Target TargetOf(SceneObject& object);
Target TargetOf(Component& component);

template <class Value>
constexpr int NumbersIn = std::is_same_v<Value, float>     ? 1
                          : std::is_same_v<Value, Vector2> ? 2
                          : std::is_same_v<Value, Vector3> ? 3
                          : std::is_same_v<Value, Color>   ? 4
                                                           : 0;
/// Returns functions that animate a field of a component. The field consists of `count` numbers.
const Mover& FieldMover(int count);

template <class Value>
Part FieldPart(const Value& value) {
  Part part{0, Distance::Value(0)};
  const float* numbers = reinterpret_cast<const float*>(&value);
  for (int i = 0; i < NumbersIn<Value>; ++i) part.distance.numbers[i] = numbers[i];
  return part;
}

}  // namespace detail

/// The distance of an object in the scene from its home pose, relative to its parent. In metres and
/// degrees.
struct Shift {
  Vector3 position{Unsaid, 0, 0};
  Vector3 turn{Unsaid, 0, 0};
  // Added to the object's own scale, as a factor: 0.5 makes the object half as large again.
  float scale = Unsaid;

  int Parts(detail::Part* parts) const;
};

namespace detail {

template <class T>
struct AwayFor {
  using Type = Shift;
};
template <class T>
  requires requires { typename T::Away; }
struct AwayFor<T> {
  using Type = typename T::Away;
};
inline constexpr int MostParts = 12;

}  // namespace detail

/// The distance type that `From` and `To` take for this kind of object.
template <class T>
using AwayOf = typename detail::AwayFor<T>::Type;

}  // namespace engine
