// A rider who was thrown off. The bones become bodies of the physics: they fly, tumble, slide and
// come to rest. Before the throw, they are not part of the physics.
//
// At the speeds of this game, joints alone cannot hold a body together. So this class also keeps
// the limbs in place, limits how fast they turn, keeps the rider low, and ends all movement after
// six seconds.
#pragma once
#include <optional>
#include <vector>

#include "bike/thrown_off.h"
#include "engine/physics/joint.h"
#include "engine/physics/jointed_figure.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;

/// How a thrown rider flies. In m/s and seconds, unless a comment says otherwise.
struct RagdollSettings {
  // The throw adds this speed to the hip: `pushPower` * (speed of the bike + `leastPower`). So even
  // a slow crash throws the rider.
  float pushPower = 5;
  float leastPower = 23;
  float shareOfBike = 0.5f;  // at the throw, the rider has this share of the bike's speed
  // How fast the rider turns head over heels, rad/s; each fall is different.
  float leastRoll = 4, mostRoll = 7;
  float banks = 3;      // how fast the rider turns to one side, rad/s
  float limbSwing = 2;  // largest random turn of the limbs, rad/s; makes each fall different
  // For this many seconds, the rider stays close above the bike, and the camera shows both.
  float nearBike = CloseTogether;
  // While the rider stays near the bike, the rider's speed relative to the bike, m/s:
  float leastUp = 3.6f;  // the thrown rider rises from the bike at least this fast
  float mostAhead = 2;   // the thrown rider gets ahead of the bike at most this fast
  float aside = 1.6f;    // speed of the thrown rider to the side of the bike
  // The rider first rises above the bike, so that the turning bike does not hit the rider's legs.
  float overBike = 2.1f;     // height of the hip above the bike, m
  float behindBike = 0.7f;   // how far the hip is behind the middle of the bike then, m
  float risesFor = 0.12f;    // the thrown rider's hip is above the bike after this time, s
  float staysUntil = 0.22f;  // the hip stays high above the bike until this time after the throw
  // A thrown rider first turns the back to the camera, with the head to one side. Then the rider
  // tumbles, in a different way each time. The pose halfway through the tumble looks best.
  float turnSpeed = 16;  // how fast the rider turns the back to the camera, rad/s
  // Times after the throw, s. They are short, because the game runs in slow motion then.
  float tumblesFrom = 0.2f;                  // the thrown rider begins to tumble at this time
  float halfway = 0.31f;                     // the rider is halfway through the tumble at this time
  float tumblesUntil = 0.42f;                // the rider stops tumbling at this time
  float leastTumble = 3.5f, mostTumble = 6;  // slowest and fastest tumble, rad/s
  // Largest random tilt of the axis about which the rider tumbles. With 0, each tumble is a
  // cartwheel. 0.9 allows up to 64 degrees.
  float axisAside = 0.9f;
  float leastDive = 12, mostDive = 38;  // angle by which the head is lower than the hip, degrees
  // The rider's back turns away from the camera by up to this much. 0.4 is 22 degrees.
  float mostAverted = 0.4f;
  float spreadTime = 0.8f;  // arms and legs spread for this many seconds, or until the rider lands
  float spreadSpeed = 16;   // how fast arms and legs spread, rad/s

  // Highest upward speed of a thrown rider. Without a limit, the corner of a car would throw the
  // rider far higher.
  float mostUp = 7;
  float mostApart = 15;                // highest speed of a limb, compared with the whole rider
  float mostSpin = 20;                 // fastest turn of a limb, rad/s
  float airDrag = 0.3f, roadDrag = 2;  // how quickly the air and the road slow the rider down, 1/s
  // For this many seconds after a thrown rider has touched the road, the road slows the rider down
  // (see `roadDrag`).
  float afterTouch = 0.2f;
  float friction = 0.8f;         // friction of a rider who lies still
  float slidingFriction = 0.2f;  // friction of a rider who slides at `slidingSpeed` or faster
  float slidingSpeed = 20;

  float tiredAfter = 3;  // this many seconds after the throw, the rider begins to slow down
  float tiredDrag = 6;   // how quickly the rider slows down after `tiredAfter`, 1/s
  // The fall ends when the rider is slower than `restSpeed` for `restTime`, or after `longest`.
  float restSpeed = 0.3f, restTime = 0.3f, longest = 6;
  // A rider must not stay on the roof of a car:
  float slidesOffAfter = 0.1f;  // after this time on a car's roof, the rider is pushed aside, s
  float carTime = 1.5f;         // after this time on a car's roof, the rider falls through the car
  float slideOff = 25;          // how strongly a rider on a car's roof is pushed aside, m/s²
  // The rider flies over a car if its roof is less than this many metres above the rider's lowest
  // point.
  float fliesOver = 1.5f;
};

/// One bone, and its body in the physics.
struct RagdollBone {
  engine::Ref<engine::RigidBody> body;
  engine::Ref<engine::Collider> collider;
  int above = -1;  // index of the bone to which this one is attached; always smaller than its own
  engine::Ref<engine::SceneObject> joint;  // the joint between this bone and the one above
  // Direction from the joint to the end of the limb, relative to the bone's own axes.
  engine::Vector3 along{0, -1, 0};
  // Directions to which the limb can spread, relative to the chest. Each fall picks one.
  std::vector<engine::Vector3> spreads;
  // How the joint can move. For a hinge, angles are measured from the straight limb.
  engine::JointSettings settings;
  // Axis about which the elbow or knee of this limb bends, relative to the bone's own axes. The
  // throw sets it. Zero for hips, chest and head.
  engine::Vector3 bendAxis{0, 0, 0};
};

class Ragdoll : public engine::Component {
 public:
  // --- set by the template
  RagdollSettings settings;
  std::vector<RagdollBone> ragDollBones;  // bones of the rider; the hip comes first
  // The bones that the throw pushes. This is only the hip.
  std::vector<engine::Ref<engine::RigidBody>> pushedBones;

  void Constructor(engine::Physics& physics);

  /// Sets the bike from which the rider can be thrown.
  void Init(engine::Ref<CarControl> carControl);
  engine::Ref<engine::RigidBody> RootHip() const;

  /// Turns the bones into bodies of the physics, in their present pose.
  void Enable();
  /// Throws the rider. `power` is the speed of the bike, m/s.
  void Push(engine::Vector3 direction, float power);
  bool IsFlying() const { return _figure.has_value(); }
  /// Reported when a part of the body hits something. Passes the change of that part's speed, m/s.
  engine::Event<float> Struck;

  /// Called in each step in which a bone touches something.
  void Touched(const engine::Collision& collision);

  /// Returns the widest gap between two bones that are joined, m.
  float WidestGap() const { return _figure ? _figure->WidestGap() : 0; }

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  struct MetCar {
    engine::Ref<engine::RigidBody> body;
    float time = 0;
    float last = -1;  // seconds after the throw at which the rider last touched the car
  };

  void Join(size_t index);
  bool IsNearBike() const;
  void StayNearBike();
  float LiftOffBike() const;
  void ChooseFlight();
  void TurnTowardCamera();
  engine::Quaternion Tumbling() const;
  engine::Quaternion Steep(const engine::RigidBody& chest) const;
  void Spread();
  engine::Vector3 SpinToSpread(size_t index, float seconds) const;
  void HoldTogether(engine::Vector3 common);
  void Slow(engine::Vector3 common);
  void MeetCars();
  void SlideOff(const engine::RigidBody& car);
  void ComeToRest();
  void Freeze();

  engine::Physics* _physics = nullptr;
  engine::Ref<CarControl> _carControl;
  std::optional<engine::JointedFigure> _figure;
  std::vector<MetCar> _metCars;
  double _touchedRoadAt = -1;
  float _side = 1;                          // side to which the rider flies: 1 is right, -1 is left
  size_t _spreadIndex = 0;                  // index in `spreads`, picked anew for each fall
  engine::Quaternion _halfway{1, 0, 0, 0};  // direction of the rider halfway through the tumble
  engine::Vector3 _tumble{0, 0, 0};         // axis and speed of the tumble, rad/s
  float _flyTime = 0, _stillTime = 0;
  bool _isFrozen = false;
};

/// Tells the ragdoll what one of its bones touches.
class RagdollSkin : public engine::Component, public engine::TouchListener {
 public:
  engine::Ref<Ragdoll> ragdoll;

  void OnCollisionEnter(const engine::Collision& collision) override {
    OnCollisionStay(collision);
    if (ragdoll && ragdoll->IsFlying())
      ragdoll->Struck(engine::Length(collision.impulse) / Get<engine::RigidBody>()->mass);
  }
  void OnCollisionStay(const engine::Collision& collision) override {
    if (ragdoll) ragdoll->Touched(collision);
  }
};

}  // namespace game
