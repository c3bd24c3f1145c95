// Adds the parts that every bike needs to ride: body, wheels, engine, steering, nitro, and the
// player's or AI's control. These parts are invisible.
#pragma once
#include "engine/math.h"

namespace engine {
class SceneObject;
}

namespace templates {

/// Says who controls the bike: the player, the AI of a rival, or nobody. The code that creates a
/// `Bare` bike must add the control itself.
enum class BikeRole { Player, Rival, Bare };

/// The physical shape of a bike. With these values, a lane change of 4 m at 100 m/s takes 0.34 s
/// and does not overshoot.
struct RidingShape {
  float mass = 1250;            // kg; all forces of the game are tuned for it
  float drag = 0.1f;            // air resistance, 1/s
  float angularDrag = 20;       // 1/s; with less, the bike overshoots its lane
  float capsuleRadius = 0.27f;  // m; low, so that hits do not tip the bike
  float capsuleLength = 2;      // m, including the round ends
  float capsuleHeight = 0.45f;  // m between the road and the capsule's middle
  float trackWidth = 0.3f;  // m from the middle to the wheels on each side; keeps the bike upright
  float axles = 0.75f;      // m from the bike's middle to the front and rear wheels
  float wheelRadius = 0.33f;      // m
  float suspensionTravel = 0.2f;  // m; with less, small bumps lift the wheels
  // The front springs are stiffer, because the front carries more weight.
  float frontSpring = 38000, frontDamper = 3450;
  float rearSpring = 22400, rearDamper = 2650;
  float frontGrip = 4, rearGrip = 2.5f;  // stiffness of the tyres against sliding sideways
  float carFriction = 0.25f;  // friction against cars and walls; on the road, the tyres grip
};

void DrawRidingParts(engine::SceneObject& bike, BikeRole role = BikeRole::Player,
                     const RidingShape& shape = {});

}  // namespace templates
