// The physics layers. The layers of two objects decide whether the objects can touch each other.
// layers.cpp lists all pairs of layers that can.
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
  // Hit by bikes, but not by cars: road works, and rivals far behind the player.
  DamageToPlayer = 18,
  PassedObstacles = 19,
  FallenBikes = 20,  // bikes without a rider; they hit cars and wrecks, but not other bikes
  HitProps = 21,
  // Ceilings over the road. Cameras and bikes check for them, but nothing collides with them.
  Ceilings = 22,
  NotForTriggers = 23,
  Rails = 24,  // rails along the road; stop only cars and wrecks that skid off the road
  RestingRider = 25,
  Walls = 26,    // invisible walls along both sides of the road
  Sensors = 27,  // triggers that notice vehicles and traffic, but not the ground
  Wheels = 28,   // wheels of bikes; roll on roads and roofs, but not on other bikes
  Extras = 29,   // decoration such as coins and words over rivals; hidden during a crash
  // Parts of road works that hide what is behind them. Cameras avoid them, and thrown riders bounce
  // off, but bikes hit the box of the whole road works.
  Screens = 30,
};
}  // namespace Layer

void SetUpLayers(engine::Layers& layers);

}  // namespace game
