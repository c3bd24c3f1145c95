// What every bike rides with: body, wheels, engine, steering, nitro, and the mind that it obeys.
// The look comes on top.
#pragma once
#include "engine/math.h"

namespace engine {
class SceneObject;
}

namespace templates {

/// Who rides it. `Bare`: whoever makes it gives it a mind.
enum class BikeRole { Player, Rival, Bare };

/// Measured on the real physics: a lane change of 4 m at 100 m/s takes 0.34 s and stops there.
struct RidingShape {
  float mass = 1250;                              // kg; all forces of the game are meant for it
  float drag = 0.1f;                              // 1/s
  float angularDrag = 20;                         // 1/s; less swings past the lane
  float capsuleRadius = 0.27f;                    // m; low, or a blow tips the bike
  float capsuleLength = 2;                        // m
  float capsuleHeight = 0.45f;                    // m
  float trackWidth = 0.3f;                        // m from the middle: four wheels hold it upright
  float axles = 0.75f;                            // m ahead and behind
  float wheelRadius = 0.33f;                      // m
  float suspensionTravel = 0.2f;                  // m; less lifts the wheels on small bumps
  float frontSpring = 38000, frontDamper = 3450;  // the centre of mass lies ahead
  float rearSpring = 22400, rearDamper = 2650;
  float frontGrip = 4, rearGrip = 2.5f;  // sideways stiffness
  float carFriction = 0.25f;             // against cars and walls; the road is for the tyres
};

void DrawRidingParts(engine::SceneObject& bike, BikeRole role = BikeRole::Player,
                     const RidingShape& shape = {});

}  // namespace templates
