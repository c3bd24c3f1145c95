// Computes how arms and legs bend, or any other limb with two bones. All positions of a call must
// use the same coordinates.
#pragma once
#include <span>

#include "engine/math.h"

namespace engine {

/// Returns how far a limb stretches toward a target at this distance. It reaches targets closer
/// than `ease` times `longest`. For farther targets it stretches only a little more, and never
/// beyond `longest`, so that it does not snap straight.
float SoftReach(float distance, float ease, float longest);

/// The pose of a limb with two bones. The z axis of each rotation points along its bone, and the y
/// axis points to the outside of the bend.
struct LimbPose {
  Vector3 joint;  // elbow or knee
  Vector3 end;    // wrist or ankle; as near to the target as the bones reach
  Quaternion upper, lower;
};

/// Bends a limb so that it reaches from the shoulder or hip to a target. The joint bends toward
/// `hint`.
LimbPose SolveLimb(Vector3 root, Vector3 target, float upperLength, float lowerLength,
                   Vector3 hint);

/// A leg that limits where the pelvis can go. Positions are relative to the pelvis.
struct Anchor {
  Vector3 joint;   // hip joint
  Vector3 target;  // position of the ankle
  float longest;   // m, largest distance between joint and target
};

/// Returns a position for the pelvis: `wanted`, moved toward the feet until no leg is stretched too
/// far.
Vector3 SolvePelvis(Vector3 wanted, std::span<const Anchor> anchors);

/// Returns the third corner of a triangle with known sides, on the side of `up`. For example, finds
/// the shoulders from seat and hands. If the sides are too short to meet, the corner lies on the
/// line from `from` to `to`.
Vector3 SolveCorner(Vector3 from, Vector3 to, float fromSide, float toSide, Vector3 up);

}  // namespace engine
