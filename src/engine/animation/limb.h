// Where limbs bend, as plain functions: for a rider's arms and legs, or anything with two bones.
// All places are in one space, whichever.
#pragma once
#include <span>

#include "engine/math.h"

namespace engine {

/// `distance`, up to `ease` times `longest`; from there on it nears `longest` without a kink, so
/// that a limb which stretches never snaps straight.
float SoftReach(float distance, float ease, float longest);

/// Two bones of fixed length. Their turns bring "ahead" (z) onto the bone and "up" (y) away from
/// the bend's inside.
struct LimbPose {
  Vector3 joint;  // elbow or knee
  Vector3 end;    // wrist or ankle: the target, or as near as the bones reach
  Quaternion upper, lower;
};

/// From shoulder or hip to a target; the joint lies toward `hint`. Never nearer than the bones can
/// fold.
LimbPose SolveLimb(Vector3 root, Vector3 target, float upperLength, float lowerLength,
                   Vector3 hint);

/// One holding limb, seen from the pelvis.
struct Anchor {
  Vector3 joint;   // the hip joint, from the pelvis' place
  Vector3 target;  // the ankle's place
  float longest;   // how far it may stretch
};

/// Draws the pelvis from where it wants to be toward its anchors until no limb is too long.
Vector3 SolvePelvis(Vector3 wanted, std::span<const Anchor> anchors);

/// The upper corner of a triangle with known sides: a trunk between seat and hands. If the sides do
/// not meet it lies on the straight line.
Vector3 SolveCorner(Vector3 from, Vector3 to, float fromSide, float toSide, Vector3 up);

/// Turns a head (or anything) from `rest` toward a point, at most so many degrees, and levels its
/// tilt with the horizon by `level` (0 to 1).
Quaternion SolveLook(Vector3 place, Quaternion rest, Vector3 target, float mostDegrees,
                     float level = 0);

}  // namespace engine
