// Finds how limbs bend: for a rider's arms and legs, or anything with two bones. All positions use
// the same space, whichever the caller chooses.
#pragma once
#include <span>

#include "engine/math.h"

namespace engine {

/// Limits a limb's reach to `longest`. Up to `ease` times `longest` the distance is unchanged. From
/// there it approaches the limit smoothly, so that a stretching limb doesn't snap straight.
float SoftReach(float distance, float ease, float longest);

/// Two bones of fixed length. Each rotation points the bone's z axis along it and its y axis to the
/// outside of the bend.
struct LimbPose {
  Vector3 joint;  // elbow or knee
  Vector3 end;    // wrist or ankle: at the target, or as near as the bones reach
  Quaternion upper, lower;
};

/// Bends a limb from shoulder or hip to a target. The joint bends toward `hint`. The end never
/// comes nearer than the bones can fold.
LimbPose SolveLimb(Vector3 root, Vector3 target, float upperLength, float lowerLength,
                   Vector3 hint);

/// A leg that limits where the pelvis can go. Positions are relative to the pelvis.
struct Anchor {
  Vector3 joint;   // hip joint
  Vector3 target;  // ankle
  float longest;   // longest distance between them
};

/// Moves the pelvis from its wanted position toward its anchors until no limb is stretched too far.
Vector3 SolvePelvis(Vector3 wanted, std::span<const Anchor> anchors);

/// Returns the third corner of a triangle with known sides, such as shoulders above seat and hands.
/// If the sides are too short to meet, the corner lies on the straight line.
Vector3 SolveCorner(Vector3 from, Vector3 to, float fromSide, float toSide, Vector3 up);

/// Turns a head from `rest` toward a point, by `mostDegrees` at most. `level` (0 to 1) says how
/// much it straightens to the horizon.
Quaternion SolveLook(Vector3 place, Quaternion rest, Vector3 target, float mostDegrees,
                     float level = 0);

}  // namespace engine
