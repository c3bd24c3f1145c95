// A road with bikes and cars of real weight and size, for tests of the physics.
#pragma once
#include <gtest/gtest.h>

#include "engine/physics/physics_world.h"

namespace engine {

enum TestLayer { BikeLayer = 8, RoadLayer = 11, CarLayer = 14 };

/// A bike of 1250 kg on four wheels. Its centre of mass is 0.1 m above and 0.2 m in front of its
/// middle.
struct TestBike {
  explicit TestBike(PhysicsWorld& world, const Pose& pose = {}) : body(world, pose) {
    body.mass = 1250;
    body.drag = 0.1f;
    body.angularDrag = 20;
    body.isFast = true;
    body.SetCenterOfMass({0, 0.1f, 0.2f});
    body.SetInertia({1000, 1000, 120});
    capsule.SetLayer(BikeLayer);
    capsule.SetMaterial({.friction = 0.25f,
                         .combine = PhysicsMaterial::Combine::Multiply,
                         .slidesOn = LayerBit(RoadLayer)});
    for (PhysicsWheel* wheel : {&frontLeft, &frontRight, &rearLeft, &rearRight}) {
      const bool isFront = wheel == &frontLeft || wheel == &frontRight;
      const bool isLeft = wheel == &frontLeft || wheel == &rearLeft;
      wheel->position = {isLeft ? -0.3f : 0.3f, 0.43f, isFront ? 0.75f : -0.75f};
      wheel->suspensionSpring = isFront ? WheelSpring{38000, 3450} : WheelSpring{22400, 2650};
      wheel->sidewaysFriction.stiffness = isFront ? 4 : 2.5f;
      wheel->layer = BikeLayer;
    }
  }

  bool IsGrounded() const {
    return frontLeft.IsGrounded() || frontRight.IsGrounded() || rearLeft.IsGrounded() ||
           rearRight.IsGrounded();
  }

  PhysicsBody body;
  PhysicsCollider capsule{body, ColliderShape::Capsule(0.27f, 2, {0, 0.45f, 0})};
  PhysicsWheel frontLeft{body}, frontRight{body}, rearLeft{body}, rearRight{body};
};

/// A car of 4.2 m length. Only the test can move it, but in a collision its weight of 1500 kg
/// counts.
struct TestCar {
  explicit TestCar(PhysicsWorld& world, const Pose& pose = {}, float speed = 0)
      : body(world, pose) {
    body.mass = 1500;
    body.isKinematic = true;
    body.velocity = {0, 0, speed};
    box.SetLayer(CarLayer);
    box.SetMaterial({.friction = 0.25f});
  }

  /// Moves the car by the distance that it drives in one physics step.
  void Drive() {
    body.MoveTo({body.Position() + body.velocity * PhysicsWorld::StepTime, body.Rotation()});
  }

  PhysicsBody body;
  PhysicsCollider box{body, ColliderShape::Box({1.8f, 1.3f, 4.2f}, {0, 0.9f, 0})};
};

class RaceTrack : public testing::Test {
 protected:
  RaceTrack() { road.SetLayer(RoadLayer); }

  void Steps(int count) {
    while (count-- > 0) world.Step();
  }

  /// Returns the first contact of this body in the last step, or null if there was none. `phase`
  /// tells whether the contact began, continued or ended.
  const Contact* ContactOf(const PhysicsBody& body, TouchPhase phase = TouchPhase::Begin) const {
    for (const Contact& contact : world.Contacts()) {
      if (contact.body == &body && contact.phase == phase) return &contact;
    }
    return nullptr;
  }

  PhysicsWorld world;
  PhysicsCollider road{world, ColliderShape::Plane()};
};

}  // namespace engine
