// Who can touch whom. The numbers are part of the game's data.
#pragma once
#include "engine/physics/layers.h"

namespace game {

namespace Layer {
enum : int {
  FarTraffic = 2,     // cars too far away to be hit; they still meet road triggers
  Vehicle = 8,        // the player's bike and the rivals beside him
  Level = 11,         // road and ground
  Stones = 9,         // that fall on the road
  RestingProps = 12,  // things that stand about until they are hit
  Traffic = 14,
  KnockedOutCars = 16,  // harmless: bikes pass through
  FlyingRider = 17,
  DamageToPlayer = 18,  // obstacles, and rivals who are far behind
  PassedObstacles = 19,
  FallenBikes = 20,  // without a rider: cars and wrecks stop them, other bikes pass through
  HitProps = 21,
  Ceilings = 22,  // over the road: cameras and bikes ask for them, nothing touches them
  NotForTriggers = 23,
  Rails = 24,  // along the road: they hold cars that nobody drives any more
  RestingRider = 25,
  Walls = 26,    // the endless sides of the road
  Sensors = 27,  // meet vehicles and traffic, never the ground
  Wheels = 28,   // of bikes: they roll on roads and roofs, not on other bikes
  Extras = 29,   // only to look at, and not in a crash: coins, words over rivals
};
}  // namespace Layer

void SetUpLayers(engine::Layers& layers);

}  // namespace game
