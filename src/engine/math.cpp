/*
 * Implements the scalar, vector, rotation and random-number functions of the engine. Small helpers
 * carry the larger ones: angles are wrapped by Repeat, and the rotation builders use Normalized,
 * whose exact Zero for very short input tells them that a direction is missing. Both SmoothDamp
 * versions share one spring template. Apart from the random generators, nothing here keeps state
 * between calls; the spring's velocity belongs to the caller. Each random source has its own
 * generator, so drawing from one does not shift the sequence of the other.
 */
#include "engine/math.h"

#include <algorithm>
#include <random>

namespace engine {

float MoveTowards(float current, float target, float maxDelta) {
  // Returns the target itself for the last step, so callers can compare for equality without
  // rounding errors.
  return std::abs(target - current) <= maxDelta ? target
                                                : current + Sign(target - current) * maxDelta;
}

int RoundToInt(float value) {
  return static_cast<int>(std::nearbyint(value));
}

float Repeat(float value, float length) {
  // Rounding down also wraps negative values: -30 with length 360 gives -30 + 360 = 330. Rounding
  // can make the result equal to `length` for tiny negative values.
  return Clamp(value - std::floor(value / length) * length, 0, length);
}

float SmoothStep(float from, float to, float t) {
  t = Clamp01(t);
  return from + (to - from) * t * t * (3 - 2 * t);
}

float DeltaAngle(float from, float to) {
  const float delta = Repeat(to - from, 360);
  // From 10 to 350, Repeat gives 340, which becomes -20. Exactly 180 stays positive.
  return delta > 180 ? delta - 360 : delta;
}

namespace {

// Moves `current` toward `target` like a spring that never swings past it (critical damping).
template <class Value, class Size>
Value Spring(Value current, Value target, Value& velocity, float smoothTime, float deltaTime,
             float maxSpeed, Size size, Value (*clampLength)(Value, float)) {
  // Without elapsed time, velocity must stay as it is too.
  if (deltaTime <= 0) return current;
  smoothTime = std::max(0.0001f, smoothTime);
  const float omega = 2 / smoothTime;
  const float x = omega * deltaTime;
  // Approximates exp(-x) by a polynomial: x = 1 gives 1 / 2.715 = 0.368.
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  // Limiting the distance limits the speed. The spring then pulls toward `goal`, which is nearer
  // than the target when the limit applies.
  const Value change = clampLength(current - target, maxSpeed * smoothTime);
  const Value goal = current - change;
  const Value pull = (velocity + change * omega) * deltaTime;
  velocity = (velocity - pull * omega) * decay;
  Value result = goal + (change + pull) * decay;
  // Stops at the target if the motion would pass it.
  if (size(target - current, result - target) > 0) {
    result = target;
    // Leftover velocity would carry the value past the target in the next call.
    velocity = Value(0);
  }
  return result;
}

float ClampSize(float value, float size) {
  return Clamp(value, -size, size);
}

}  // namespace

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime,
                 float maxSpeed) {
  return Spring<float>(
      current, target, velocity, smoothTime, deltaTime, maxSpeed,
      [](float a, float b) { return a * b; }, &ClampSize);
}

Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime,
                   float deltaTime, float maxSpeed) {
  return Spring<Vector3>(
      current, target, velocity, smoothTime, deltaTime, maxSpeed,
      [](Vector3 a, Vector3 b) { return glm::dot(a, b); }, &ClampLength);
}

Vector3 Normalized(Vector3 v) {
  const float length = glm::length(v);
  return length > 1e-5f ? v / length : Zero;
}

Vector3 Lerp(Vector3 from, Vector3 to, float t) {
  return from + (to - from) * Clamp01(t);
}
Vector2 Lerp(Vector2 from, Vector2 to, float t) {
  return from + (to - from) * Clamp01(t);
}
Color Lerp(Color from, Color to, float t) {
  return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t),
          Lerp(from.a, to.a, t)};
}

Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDelta) {
  const Vector3 way = target - current;
  const float length = glm::length(way);
  // The test for 0 prevents a division by zero even if `maxDelta` is negative.
  return length <= maxDelta || length == 0 ? target : current + way / length * maxDelta;
}

Vector3 ClampLength(Vector3 v, float maxLength) {
  const float length = glm::length(v);
  return length > maxLength ? v / length * maxLength : v;
}

Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) {
  // Dividing by the squared length means that `normal` need not have length 1.
  const float square = glm::dot(normal, normal);
  return square < 1e-12f ? v : v - normal * (glm::dot(v, normal) / square);
}

float Angle(Vector3 from, Vector3 to) {
  const float lengths = std::sqrt(glm::dot(from, from) * glm::dot(to, to));
  if (lengths < 1e-15f) return 0;
  // Rounding can push the cosine slightly beyond 1, where acos returns NaN.
  return std::acos(Clamp(glm::dot(from, to) / lengths, -1, 1)) * RadiansToDegrees;
}

Quaternion AngleAxis(float degrees, Vector3 axis) {
  return glm::angleAxis(degrees * DegreesToRadians, Normalized(axis));
}

Quaternion FromEuler(float x, float y, float z) {
  if (x == 0 && z == 0) {  // most objects only turn about the vertical axis
    const float half = y * DegreesToRadians * 0.5f;
    return {std::cos(half), 0, std::sin(half), 0};
  }
  return AngleAxis(y, Up) * AngleAxis(x, Right) * AngleAxis(z, Forward);
}

Vector3 ToEuler(Quaternion q) {
  // Reads the x and y angles from the turned forward axis, and the z angle from the other two axes.
  const Vector3 forward = q * Forward, right = q * Right, up = q * Up;
  const float x = std::asin(Clamp(-forward.y, -1, 1));
  float y, z;
  // Near vertical, right.y and up.y both approach 0, so they no longer give a usable z angle.
  if (std::abs(forward.y) < 0.99999f) {
    y = std::atan2(forward.x, forward.z);
    z = std::atan2(right.y, up.y);
  } else {
    // When looking straight up or down, y and z have the same effect, so y gets the whole angle.
    y = std::atan2(-right.z, right.x);
    z = 0;
  }
  auto positive = [](float radians) {
    const float degrees = Repeat(radians * RadiansToDegrees, 360);
    // Repeat may return 360 itself, which must become 0.
    return degrees >= 360 ? 0 : degrees;
  };
  return {positive(x), positive(y), positive(z)};
}

Quaternion LookRotation(Vector3 forward, Vector3 up) {
  const Vector3 z = Normalized(forward);
  if (z == Zero) return NoRotation;
  Vector3 x = Normalized(glm::cross(up, z));
  if (x == Zero) return FromToRotation(Forward, z);  // `up` is parallel to the view
  // The columns are the turned x, y and z axes. The cross product of z and x already has length 1.
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quaternion FromToRotation(Vector3 from, Vector3 to) {
  from = Normalized(from);
  to = Normalized(to);
  const float cosine = glm::dot(from, to);
  if (cosine > 0.999999f || from == Zero || to == Zero) return NoRotation;
  if (cosine < -0.999999f) {  // opposite directions: half a turn about any perpendicular axis
    Vector3 axis = glm::cross(Right, from);
    // The first axis vanishes if `from` lies along Right.
    if (glm::dot(axis, axis) < 1e-6f) axis = glm::cross(Up, from);
    return AngleAxis(180, axis);
  }
  const Vector3 axis = glm::cross(from, to);
  // Normalizing 1 + cosine and the cross product halves the angle: for 90 degrees, w becomes 1 /
  // sqrt(2), the cosine of 45. For opposite directions all four parts would be 0, hence the case
  // above.
  return glm::normalize(Quaternion(1 + cosine, axis.x, axis.y, axis.z));
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
  return glm::normalize(glm::slerp(from, to, Clamp01(t)));
}

Quaternion Lerp(Quaternion from, Quaternion to, float t) {
  // q and -q are the same rotation. Flipping one makes the blend take the shorter way.
  if (glm::dot(from, to) < 0) to = -to;
  t = Clamp01(t);
  return glm::normalize(from * (1 - t) + to * t);
}

float Angle(Quaternion from, Quaternion to) {
  const float cosine = std::min(std::abs(glm::dot(from, to)), 1.f);
  return cosine > 0.9999999f ? 0 : 2 * std::acos(cosine) * RadiansToDegrees;
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees) {
  const float angle = Angle(from, to);
  // Two rotations 90 degrees apart with a limit of 30 give t = 1/3.
  return angle <= maxDegrees ? to : Slerp(from, to, maxDegrees / angle);
}

Matrix4 ToMatrix(const Pose& pose, Vector3 scale) {
  Matrix4 matrix = glm::mat4_cast(pose.rotation);
  // Scaling the columns applies the scale along the object's own axes, before the rotation.
  matrix[0] *= scale.x;
  matrix[1] *= scale.y;
  matrix[2] *= scale.z;
  matrix[3] = Vector4(pose.position, 1);
  return matrix;
}

namespace {
template <int Source>
std::mt19937_64& Numbers() {
  // Created on first use with a random seed, so runs differ unless Seed is called.
  static std::mt19937_64 numbers{std::random_device{}()};
  return numbers;
}
}  // namespace

template <int Source>
float RandomNumbers<Source>::Value() {
  // Keeps the top 24 bits, which a float holds exactly. The divisor is their largest value, so 1
  // can occur.
  return static_cast<float>(Numbers<Source>()() >> 40) / static_cast<float>((1 << 24) - 1);
}
template <int Source>
float RandomNumbers<Source>::Range(float low, float high) {
  return low + (high - low) * Value();
}
template <int Source>
int RandomNumbers<Source>::Range(int low, int high) {
  // Also prevents a remainder by zero below.
  if (high <= low) return low;
  return low + static_cast<int>(Numbers<Source>()() % static_cast<uint64_t>(int64_t{high} - low));
}
template <int Source>
Vector3 RandomNumbers<Source>::InsideUnitSphere() {
  for (;;) {
    // Draws again until the point of the cube lies in the sphere, which keeps the points evenly
    // spread. The braces fix the order of the draws as x, y, z, so a seed repeats the same points.
    const Vector3 point{Range(-1.f, 1.f), Range(-1.f, 1.f), Range(-1.f, 1.f)};
    if (glm::dot(point, point) <= 1) return point;
  }
}
// The member functions are defined only here, so other source files need these instantiations to
// link.
template struct RandomNumbers<0>;
template struct RandomNumbers<1>;

void random::Seed(uint64_t seed) {
  Numbers<0>().seed(seed);
  Numbers<1>().seed(seed);
}

}  // namespace engine
