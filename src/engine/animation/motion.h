// What an animator can move, and how far from home. Templates write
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

/// A distance from home; all zeros is home. Colours and other values are replaced instead of moved:
/// then the fifth number is the weight of the replacement, 0 to 1.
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
  /// Returns the number after it was replaced by this share.
  float From(float home, int number = 0) const { return home * (1 - numbers[4]) + numbers[number]; }
};

struct Part {
  int property;
  Distance distance;
};

/// Functions that move one kind of object.
struct Mover {
  /// `kept` is room to save the home value.
  void (*move)(void* thing, int property, const Distance& distance, float* kept);
  void (*goHome)(void* thing, int property, const float* kept);
  /// True if the home value is restored before the next frame's updates. Otherwise the moved value
  /// stays until it is drawn again.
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
/// Moves a field of a component that consists of `count` numbers.
const Mover& FieldMover(int count);

template <class Value>
Part FieldPart(const Value& value) {
  Part part{0, Distance::Value(0)};
  const float* numbers = reinterpret_cast<const float*>(&value);
  for (int i = 0; i < NumbersIn<Value>; ++i) part.distance.numbers[i] = numbers[i];
  return part;
}

}  // namespace detail

/// How far an object in the scene is from home, relative to its parent, in metres and degrees.
struct Shift {
  Vector3 position{Unsaid, 0, 0};
  Vector3 turn{Unsaid, 0, 0};
  float scale = Unsaid;  // added to its own scale, as a factor: 0.5 is half as large again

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
