// Adds the parts with which a bike rides: body, wheels, engine, steering, nitro, and the control by
// the player or the AI. Players don't see these parts.
#pragma once
#include "engine/math.h"

namespace engine {
class SceneObject;
}

namespace templates {

/// Who controls the bike: the player, the AI of a rival, or nobody. Code that creates a `Bare` bike
/// must add a game::Mind, which then controls the bike.
enum class BikeRole { Player, Rival, Bare };

/// The bike as the physics knows it. With these values, a lane change of 4 m at 100 m/s takes 0.34
/// s, and the bike does not swing too far.
struct RidingShape {
  float mass = 1250;  // in kg; all forces in the game depend on this mass
  float drag = 0.1f;  // how quickly the air slows the bike down, 1/s
  // How quickly the bike stops turning, 1/s. With less, the bike would swing past its lane.
  float angularDrag = 20;
  float capsuleRadius = 0.27f;  // small, so that hits do not tip the bike over, m
  float capsuleLength = 2;      // length including the round ends, m
  float capsuleHeight = 0.45f;  // height of the capsule's middle above the road, m
  // In the physics, the bike has two wheels on each side, so that it stays upright. This is their
  // distance from the middle, m.
  float trackWidth = 0.3f;
  float axles = 0.75f;        // distance from the middle to the front and the rear axle, m
  float wheelRadius = 0.33f;  // m
  // How far the wheels can move up and down, m. Enough to stay on the road at small bumps.
  float suspensionTravel = 0.2f;
  // The front springs are stiffer, because there is more weight on them.
  float frontSpring = 38000, frontDamper = 3450;
  float rearSpring = 22400, rearDamper = 2650;
  float frontGrip = 4, rearGrip = 2.5f;  // how well the tyres hold against sliding sideways
  float carFriction = 0.25f;  // friction against cars and walls; on the road, only the tyres count
};

void DrawRidingParts(engine::SceneObject& bike, BikeRole role = BikeRole::Player,
                     const RidingShape& shape = {});

}  // namespace templates
