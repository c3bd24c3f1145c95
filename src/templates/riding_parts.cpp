/*
 * Turns a scene object into a rideable bike: a physics body with a capsule, four wheels, the
 * controls and a driver that depends on the role. DrawRidingParts first adds the parts and then
 * links them, because many refer to each other, such as steering and control. Measurements come
 * from the caller's shape, while the settings for control and steering come from
 * StaticDataService. The driver is chosen last, since that step changes parts and settings that
 * must already be there.
 */
#include "templates/riding_parts.h"

#include "bike/line_keeper.h"
#include "bike/moto_wheelie.h"
#include "bike/nitro.h"
#include "bike/odometer.h"
#include "bike/player_hand.h"
#include "bike/skier.h"
#include "bike/steer_target_setter.h"
#include "bike/suspension.h"
#include "bike/upgrades.h"
#include "data/static_data_service.h"
#include "rivals/rival_mind.h"
#include "road/layers.h"

namespace templates {

using namespace game;
using engine::Ref;
using engine::SceneObject;

namespace {

Ref<engine::WheelCollider> DrawWheel(SceneObject& bike, const char* name, const RidingShape& shape,
                                     float side, bool isFront) {
  SceneObject& object = bike.Child(name);
  object.layer = game::Layer::Wheels;
  // Places the centre of the wheel where it is when the spring is fully compressed. At rest, the
  // spring is compressed by half.
  object.transform.SetLocalPosition({side * shape.trackWidth,
                                     shape.wheelRadius + shape.suspensionTravel / 2,
                                     isFront ? shape.axles : -shape.axles});
  auto& wheel = object.Add<engine::WheelCollider>();
  wheel.radius = shape.wheelRadius;
  wheel.suspensionDistance = shape.suspensionTravel;
  wheel.suspensionSpring = isFront ? engine::WheelSpring{shape.frontSpring, shape.frontDamper}
                                   : engine::WheelSpring{shape.rearSpring, shape.rearDamper};
  wheel.sidewaysFriction.stiffness = isFront ? shape.frontGrip : shape.rearGrip;
  return wheel;
}

void DrawBody(SceneObject& bike, const RidingShape& shape) {
  auto& body = bike.Add<engine::RigidBody>();
  body.mass = shape.mass;
  body.drag = shape.drag;
  body.angularDrag = shape.angularDrag;
  body.isFast = true;

  auto& capsule = bike.Add<engine::CapsuleCollider>();
  capsule.direction = engine::Axis::Z;
  capsule.center = {0, shape.capsuleHeight, 0};
  capsule.radius = shape.capsuleRadius;
  capsule.height = shape.capsuleLength;
  capsule.material = {.friction = shape.carFriction,
                      .combine = engine::PhysicsMaterial::Combine::Multiply,
                      .slidesOn = engine::LayerBit(game::Layer::Level),
                      .pushesAside = engine::LayerBit(game::Layer::Vehicle)};
}

// Needs the control, the body and the SteerTargetSetter on the bike. A role other than Player or
// Rival gets no driver here, but its steering by finger is still turned off.
void DrawMind(SceneObject& bike, BikeRole role) {
  CarControl& control = *bike.Get<CarControl>();
  if (role == BikeRole::Player) {
    bike.Add<PlayerHand>().TakeOver(control);
    return;
  }
  if (role == BikeRole::Rival) bike.Add<RivalMind>().TakeOver(control);
  // Replaces the value from the riding data with the drag that DrawBody took from the shape, so it
  // must run after the settings are assigned. The player's bike returns earlier and keeps the
  // value from the data.
  control.settings.looseAngularDrag = bike.Get<engine::RigidBody>()->angularDrag;
  bike.Get<SteerTargetSetter>()->SetEnabled(false);  // the player's finger does not steer this bike
}

}  // namespace

void DrawRidingParts(SceneObject& bike, BikeRole role, const RidingShape& shape) {
  bike.layer = game::Layer::Vehicle;

  DrawBody(bike, shape);
  // The parts start and update in the order in which they are added.
  auto& control = bike.Add<CarControl>();
  auto& steer = bike.Add<CarSteer>();
  auto& target = bike.Add<SteerTargetSetter>();
  if (role == BikeRole::Player) {
    auto& arcade = bike.Add<ArcadeControl>();
    arcade.control = control;
    arcade.steer = steer;
    arcade.target = target;
  }
  auto& upgrades = bike.Add<Upgrades>();
  auto& nitro = bike.Add<Nitro>();
  auto& skier = bike.Add<Skier>();
  auto& odometr = bike.Add<Odometr>();
  auto& wheelie = bike.Add<MotoWheelie>();
  auto& keeper = bike.Add<LineKeeper>();
  auto& suspension = bike.Add<Suspension>();

  const auto& riding = bike.world.Services()->Get<StaticDataService>().Riding();
  control.settings = riding.Bike;
  steer.settings = riding.Steering;
  control.body = bike.Get<engine::RigidBody>();
  control.steer = steer;
  control.nitro = nitro;
  control.upgrades = upgrades;
  // The order is rear left, rear right, front left, front right.
  control.wheels = {DrawWheel(bike, "PH_Wheel_RL", shape, -1, false),
                    DrawWheel(bike, "PH_Wheel_RR", shape, 1, false),
                    DrawWheel(bike, "PH_Wheel_FL", shape, -1, true),
                    DrawWheel(bike, "PH_Wheel_FR", shape, 1, true)};
  suspension.control = control;
  steer.control = control;
  steer.nitro = nitro;
  target.steer = steer;
  upgrades.nitro = nitro;
  nitro.carControl = control;
  skier.control = control;
  // Reads the body from the control, so `control.body` must be set before this.
  odometr.body = control.body;
  keeper.steer = steer;
  keeper.target = target;
  keeper.control = control;
  keeper.odometer = odometr;
  wheelie.control = control;
  wheelie.nitro = nitro;
  wheelie.capsule = bike.Get<engine::CapsuleCollider>();
  wheelie.rotationPoint = bike.Child("RotationPoint");
  DrawMind(bike, role);
}

}  // namespace templates
