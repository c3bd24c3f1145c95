// Vectors, rotations and other maths of the game. x points right, y up, z ahead (left-handed).
// Units are metres, degrees and seconds.
// Rotations apply z first, then x, then y. Positive yaw turns right, positive pitch lowers the
// nose, positive roll leans left.
#pragma once
#include <array>
#include <cmath>
#include <cstdint>
#include <string_view>

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Quaternion = glm::quat;  // its constructor takes w, x, y, z
using Matrix4 = glm::mat4;

inline constexpr float Pi = 3.14159265358979f;
inline constexpr float DegreesToRadians = Pi / 180;
inline constexpr float RadiansToDegrees = 180 / Pi;

inline constexpr Vector3 Right{1, 0, 0};
inline constexpr Vector3 Up{0, 1, 0};
inline constexpr Vector3 Forward{0, 0, 1};
inline constexpr Vector3 Zero{0, 0, 0};
inline constexpr Vector3 One{1, 1, 1};
inline constexpr Quaternion NoRotation{1, 0, 0, 0};

/// A colour as seen on screen (sRGB): red, green, blue and opacity, each 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  /// Converts a hexadecimal colour as designers write it: 0xAAFA14 is #AAFA14.
  static constexpr Color Hex(uint32_t rgb, float opacity = 1) {
    return {((rgb >> 16) & 255) / 255.f, ((rgb >> 8) & 255) / 255.f, (rgb & 255) / 255.f, opacity};
  }
  constexpr Color WithAlpha(float opacity) const { return {r, g, b, opacity}; }
  constexpr bool operator==(const Color&) const = default;
};

/// A position and a rotation.
struct Pose {
  Vector3 position{0, 0, 0};
  Quaternion rotation{1, 0, 0, 0};

  Vector3 PointToWorld(Vector3 local) const { return position + rotation * local; }
  Vector3 PointToLocal(Vector3 world) const {
    return glm::conjugate(rotation) * (world - position);
  }
};

// --- numbers. `t` is clamped to 0..1.

constexpr float Clamp(float value, float low, float high) {
  return value < low ? low : value > high ? high : value;
}
constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * Clamp01(t); }
/// Returns how far `value` lies between `from` and `to`, 0 to 1. Returns 0 if `from` and `to` are
/// equal.
constexpr float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}
/// Returns -1 for negative values, otherwise 1.
constexpr float Sign(float value) { return value < 0 ? -1.f : 1.f; }
float MoveTowards(float current, float target, float maxDelta);
/// Rounds to the nearest integer. Halves go to the even number: 0.5 -> 0, 1.5 -> 2.
int RoundToInt(float value);
float Repeat(float value, float length);
float SmoothStep(float from, float to, float t);
/// Returns the shorter turn from one angle to another, -180 to 180 degrees.
float DeltaAngle(float from, float to);
/// Moves toward the target like a soft spring that never passes it. The caller keeps `velocity`
/// from one frame to the next.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime,
                 float maxSpeed = INFINITY);

// --- vectors

inline float Length(Vector3 v) { return glm::length(v); }
inline float Distance(Vector3 a, Vector3 b) { return glm::length(a - b); }
/// Returns a vector of length 1 in the same direction. Returns a zero vector unchanged.
Vector3 Normalized(Vector3 v);
Vector3 Lerp(Vector3 from, Vector3 to, float t);
Vector2 Lerp(Vector2 from, Vector2 to, float t);
Color Lerp(Color from, Color to, float t);
Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDelta);
Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime,
                   float deltaTime, float maxSpeed = INFINITY);
Vector3 ClampLength(Vector3 v, float maxLength);
/// Returns the middle one of the three values, for each axis.
inline Vector3 Median(const std::array<Vector3, 3>& values) {
  const auto& [a, b, c] = values;
  return glm::max(glm::min(a, b), glm::min(glm::max(a, b), c));
}
/// Returns the part of `v` that is parallel to the plane with this normal.
Vector3 ProjectOnPlane(Vector3 v, Vector3 normal);
/// Returns the angle between two directions, 0 to 180 degrees.
float Angle(Vector3 from, Vector3 to);

// --- rotations

Quaternion FromEuler(float x, float y, float z);
inline Quaternion FromEuler(Vector3 degrees) { return FromEuler(degrees.x, degrees.y, degrees.z); }
/// Returns the x, y and z angles of a rotation, 0 to 360 degrees.
Vector3 ToEuler(Quaternion rotation);
Quaternion AngleAxis(float degrees, Vector3 axis);
Quaternion LookRotation(Vector3 forward, Vector3 up = Up);
/// Returns the shortest rotation from one direction to the other.
Quaternion FromToRotation(Vector3 from, Vector3 to);
/// Interpolates between two rotations, always the shorter way round.
Quaternion Slerp(Quaternion from, Quaternion to, float t);
Quaternion Lerp(Quaternion from, Quaternion to, float t);
Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees);
float Angle(Quaternion from, Quaternion to);

Matrix4 ToMatrix(const Pose& pose, Vector3 scale = One);

inline bool IsFinite(Vector3 v) {
  return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z);
}

template <int Source>
struct RandomNumbers {
  /// Returns a number from 0 to 1.
  static float Value();
  /// Returns a number from `low` to `high`, including both.
  static float Range(float low, float high);
  /// Returns an integer from `low` to `high` - 1, or `low` if both are equal.
  static int Range(int low, int high);
  static Vector3 InsideUnitSphere();
};
/// Random numbers that can change what happens: places of riders and cars, rewards, saves. With the
/// same seed, a race runs in the same way again.
struct random : RandomNumbers<0> {
  /// Also restarts `looks`, so that pictures repeat, too.
  static void Seed(uint64_t seed);
};
/// Random numbers for what is only seen or heard. They never change what happens, so a race runs in
/// the same way with more sparks or without a picture.
struct looks : RandomNumbers<1> {};

}  // namespace engine
