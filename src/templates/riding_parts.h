// The parts that every bike needs to ride: body, wheels, engine, steering, nitro and a mind that
// controls them. They are invisible.
#pragma once
#include "engine/math.h"

namespace engine {
class SceneObject;
}

namespace templates {

/// Who controls the bike. A `Bare` bike has no mind; its creator adds one.
enum class BikeRole { Player, Rival, Bare };

/// The physical shape of a bike. With these values, a lane change of 4 m at 100 m/s takes 0.34 s
/// and does not overshoot.
struct RidingShape {
  float mass = 1250;                              // kg; all forces of the game are tuned for it
  float drag = 0.1f;                              // 1/s
  float angularDrag = 20;                         // 1/s; with less, the bike overshoots its lane
  float capsuleRadius = 0.27f;                    // m; low, so that hits do not tip the bike
  float capsuleLength = 2;                        // m
  float capsuleHeight = 0.45f;                    // m
  float trackWidth = 0.3f;                        // m from the middle; keeps the bike upright
  float axles = 0.75f;                            // m, ahead and behind
  float wheelRadius = 0.33f;                      // m
  float suspensionTravel = 0.2f;                  // m; with less, small bumps lift the wheels
  float frontSpring = 38000, frontDamper = 3450;  // stronger, because the centre of mass is ahead
  float rearSpring = 22400, rearDamper = 2650;
  float frontGrip = 4, rearGrip = 2.5f;  // sideways stiffness
  float carFriction = 0.25f;             // against cars and walls; tyres handle the road
};

void DrawRidingParts(engine::SceneObject& bike, BikeRole role = BikeRole::Player,
                     const RidingShape& shape = {});

}  // namespace templates
