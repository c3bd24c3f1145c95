// Describes the changes that an animator can make to an object. Each change is a distance from
// "home", the object's normal position, size or colour. Examples from templates:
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

/// The difference between an animated value and its normal value. All numbers are 0 if there is no
/// difference. The first four (x, y, z, w) are added to the normal value. The fifth says how much
/// of the normal value is ignored: with 1, the first four alone are the new value.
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
  /// Returns the animated x (`number` is 0), y (1), z (2) or w (3). `home` is its normal value.
  float From(float home, int number = 0) const { return home * (1 - numbers[4]) + numbers[number]; }
};

struct Part {
  int property;
  Distance distance;
};

/// Functions that animate one kind of object.
struct Mover {
  /// Moves a property of the object by `distance` from its home value. Stores the home value in
  /// `kept`, so that `goHome` can restore it.
  void (*move)(void* thing, int property, const Distance& distance, float* kept);
  void (*goHome)(void* thing, int property, const float* kept);
  /// If true, components see the home value in OnUpdate and in physics steps, and not the animated
  /// value.
  bool hidesMotionFromUpdates;
};

struct Target {
  void* thing;
  Handle handle;
  const Mover* mover;
};

Target TargetOf(SceneObject& object);
Target TargetOf(Component& component);
/// Returns what an animator must change to move this object or component. For a Rectangle, that is
/// the Rectangle itself. Otherwise it is the object in the scene.
template <class T>
Target TargetIn(T& thing) {
  if constexpr (requires { thing.MotionTarget(); })
    return thing.MotionTarget();
  else
    return TargetOf(thing);
}

template <class Value>
constexpr int NumbersIn = std::is_same_v<Value, float>     ? 1
                          : std::is_same_v<Value, Vector2> ? 2
                          : std::is_same_v<Value, Vector3> ? 3
                          : std::is_same_v<Value, Color>   ? 4
                                                           : 0;
/// Returns functions that animate a field of a component. `count` is 1 for a float, 2 or 3 for a
/// vector, and 4 for a colour.
const Mover& FieldMover(int count);

template <class Value>
Part FieldPart(const Value& value) {
  Part part{0, Distance::Value(0)};
  const float* numbers = reinterpret_cast<const float*>(&value);
  for (int i = 0; i < NumbersIn<Value>; ++i) part.distance.numbers[i] = numbers[i];
  return part;
}

}  // namespace detail

/// How far an object in the scene is moved, turned and scaled away from its home pose.
struct Shift {
  Vector3 position{Unsaid, 0, 0};  // m, along the axes of the object's parent
  Vector3 turn{Unsaid, 0, 0};      // degrees, about the object's own axes
  // Factor on the object's own scale. 0.5 makes the object half as large.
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

/// The type of the argument `away` of `Clip::From` and `Clip::To` when they animate a T, such as
/// {.x = 500}. It is `T::Away` if the class defines one, as Rectangle does, and otherwise `Shift`.
template <class T>
using AwayOf = typename detail::AwayFor<T>::Type;

}  // namespace engine
