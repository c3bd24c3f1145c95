// Physics layers: they say which objects can touch each other. The numbers are part of the game's
// data.
#pragma once
#include "engine/physics/layers.h"

namespace game {

namespace Layer {
enum : int {
  FarTraffic = 2,     // cars too far away to be hit; triggers on the road still notice these cars
  Vehicle = 8,        // the player's bike and the rivals near it
  Level = 11,         // road and ground
  Stones = 9,         // stones that fall on the road
  RestingProps = 12,  // props that stand on the road until they are hit
  Traffic = 14,
  KnockedOutCars = 16,  // wrecks; harmless, because bikes pass through them
  FlyingRider = 17,
  DamageToPlayer = 18,  // obstacles, and rivals who are far behind
  PassedObstacles = 19,
  FallenBikes = 20,  // bikes without a rider; cars and wrecks stop them, other bikes pass through
  HitProps = 21,
  // Ceilings over the road. Cameras and bikes check for them, but nothing collides with them.
  Ceilings = 22,
  NotForTriggers = 23,
  Rails = 24,  // rails along the road; stop only cars without a driver
  RestingRider = 25,
  Walls = 26,    // the endless sides of the road
  Sensors = 27,  // triggers that notice vehicles and traffic, but not the ground
  Wheels = 28,   // wheels of bikes; roll on roads and roofs, but not on other bikes
  Extras = 29,   // decoration such as coins and words over rivals; hidden during a crash
};
}  // namespace Layer

void SetUpLayers(engine::Layers& layers);

}  // namespace game
