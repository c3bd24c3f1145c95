#include "engine/animation/limb.h"

#include <algorithm>

namespace engine {

namespace {
constexpr float Tiny = 1e-5f;

/// Returns any direction at right angles to the given one.
Vector3 SquareTo(Vector3 way) {
  return Normalized(glm::cross(way, std::abs(way.y) < 0.9f ? Up : Right));
}

/// Returns the part of `hint` that is at right angles to `line`. If there is none, returns any
/// direction at right angles to `line`.
Vector3 BendWay(Vector3 line, Vector3 hint) {
  const Vector3 way = ProjectOnPlane(hint, line);
  return Length(way) > Tiny ? Normalized(way) : SquareTo(line);
}
}  // namespace

float SoftReach(float distance, float ease, float longest) {
  const float begin = ease * longest, rest = longest - begin;
  if (distance <= begin || rest <= 0) return std::min(distance, longest);
  return begin + rest * (1 - std::exp(-(distance - begin) / rest));
}

Vector3 SolveCorner(Vector3 from, Vector3 to, float fromSide, float toSide, Vector3 up) {
  const float distance = Distance(from, to);
  const Vector3 line = distance > Tiny ? (to - from) / distance : Forward;
  if (distance <= Tiny) return from + BendWay(line, up) * fromSide;
  // Uses the law of cosines to find how far the third corner lies along the line from `from` to
  // `to`.
  const float along =
      (fromSide * fromSide - toSide * toSide + distance * distance) / (2 * distance);
  const float foot = Clamp(along, -fromSide, fromSide);
  const float height = std::sqrt(std::max(fromSide * fromSide - foot * foot, 0.f));
  return from + line * foot + BendWay(line, up) * height;
}

LimbPose SolveLimb(Vector3 root, Vector3 target, float upperLength, float lowerLength,
                   Vector3 hint) {
  const float distance = Distance(root, target);
  const Vector3 line = distance > Tiny ? (target - root) / distance : -Up;
  const float reach =
      Clamp(distance, std::abs(upperLength - lowerLength) + Tiny, upperLength + lowerLength - Tiny);
  LimbPose pose;
  pose.end = root + line * reach;
  const Vector3 bend = BendWay(line, hint - root);
  pose.joint = SolveCorner(root, pose.end, upperLength, lowerLength, bend);
  pose.upper = LookRotation(pose.joint - root, bend);
  pose.lower = LookRotation(pose.end - pose.joint, bend);
  return pose;
}

Vector3 SolvePelvis(Vector3 wanted, std::span<const Anchor> anchors) {
  // Corrects the pelvis up to this many times, because each leg pulls it away from the other leg.
  constexpr int Rounds = 8;
  Vector3 pelvis = wanted;
  for (int round = 0; round < Rounds; ++round) {
    bool isGood = true;
    for (const Anchor& anchor : anchors) {
      const Vector3 limb = anchor.target - (pelvis + anchor.joint);
      const float length = Length(limb);
      if (length <= anchor.longest) continue;
      pelvis += limb * ((length - anchor.longest) / length);
      isGood = false;
    }
    if (isGood) break;
  }
  return pelvis;
}

}  // namespace engine
