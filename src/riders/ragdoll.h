// A rider who was thrown off. The bones become physical bodies that fly, tumble, slide and come to
// rest. Before the throw, the bones do not take part in the physics.
//
// Joints alone cannot hold a body together at the speeds of this game. So this class also keeps the
// limbs attached, limits their rotation, keeps the rider low, and stops all movement after six
// seconds.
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

/// Settings of the flight. Speeds are in m/s and times in s, unless a comment says otherwise.
struct RagdollSettings {
  float pushPower = 5;                // the hip gets the throw's power times this factor at once
  float leastPower = 23;              // least power of the throw, added to the bike's speed
  float shareOfBike = 0.5f;           // share of the bike's speed that the rider keeps
  float leastRoll = 4, mostRoll = 7;  // rad/s; how fast the rider turns head over heels
  float banks = 3;                    // rad/s; how fast the rider turns to one side
  float limbSwing = 2;  // largest random speed of the limbs, rad/s; makes each fall different
  // Time for which the rider stays close above the bike, s. The camera then shows rider and bike.
  float nearBike = CloseTogether;
  float leastUp = 3.6f, mostAhead = 2, aside = 1.6f;  // speeds relative to the bike
  // `overBike`: how high the hip rises above the bike, m. It rises for `risesFor` seconds and stays
  // high until `staysUntil`, s. Afterwards the bike turns and would hit the rider's legs.
  float overBike = 2.1f, risesFor = 0.12f, staysUntil = 0.22f;
  // First the rider turns away from the camera, with the head to the side. Then the rider tumbles,
  // each time in a different way. Halfway through the tumble, the pose looks best for the camera.
  float turnSpeed = 16;  // rad/s
  // Times of the tumble, s. Slow motion runs during this time.
  float tumblesFrom = 0.2f, halfway = 0.31f, tumblesUntil = 0.42f;
  float leastTumble = 10, mostTumble = 15;  // rad/s
  float axisAside = 0.9f;  // how far the axis of the tumble may tilt; 0 is always a cartwheel
  float leastDive = -35, mostDive = 70;  // degrees by which the head is lower than the hip
  float mostAverted = 0.4f;              // how far the chest may turn away from the camera
  float spreadTime = 0.8f;  // s; arms and legs spread for this long, or until the rider lands
  float spreadSpeed = 16;   // rad/s

  float mostUp = 7;      // highest speed upward; a car's corner would throw the rider far higher
  float mostApart = 15;  // highest speed of a limb relative to the whole figure
  float mostSpin = 20;   // rad/s
  float airDrag = 0.3f, roadDrag = 2;  // 1/s; slow down the rider's speed along the road
  float afterTouch = 0.2f;             // the drag of the road lasts this long after a touch
  float friction = 0.8f, slidingFriction = 0.2f, slidingSpeed = 20;

  // After `tiredAfter` seconds, `tiredDrag` slows down all movement.
  float tiredAfter = 3, tiredDrag = 6;
  float restSpeed = 0.3f, restTime = 0.3f, longest = 6;
  // Moves a rider off the roof of a car. After `slidesOffAfter` seconds the rider slides to the
  // side. After `carTime` seconds the car is ignored.
  float slidesOffAfter = 0.1f, carTime = 1.5f;
  float slideOff = 25;     // acceleration to the side, m/s²
  float fliesOver = 1.5f;  // m; the rider flies over a roof that is less than this above the body
};

/// One bone and its physical body.
struct RagdollBone {
  engine::Ref<engine::RigidBody> body;
  engine::Ref<engine::Collider> collider;
  int above = -1;  // index of the bone to which this bone is attached; always an earlier bone
  engine::Ref<engine::SceneObject> joint;  // where the two bones meet
  engine::Vector3 along{0, -1, 0};         // direction of the limb, relative to the bone
  // Directions in which the limb can spread, relative to the chest.
  std::vector<engine::Vector3> spreads;
  engine::JointSettings settings;  // limits of a hinge: how far the joint bends from straight
};

class Ragdoll : public engine::Component {
 public:
  // --- set by the template
  RagdollSettings settings;
  std::vector<RagdollBone> ragDollBones;  // the hip comes first
  // Bodies that the throw pushes: only the hip.
  std::vector<engine::Ref<engine::RigidBody>> pushedBones;

  void Constructor(engine::Physics& physics);

  /// Sets the bike on which the rider sits, and from which the rider is thrown.
  void Init(engine::Ref<CarControl> carControl);
  engine::Ref<engine::RigidBody> RootHip() const;

  /// Turns the bones into physical bodies, in their present pose.
  void Enable();
  /// Throws the rider. `power` is the bike's speed, m/s.
  void Push(engine::Vector3 direction, float power);
  bool IsFlying() const { return _figure.has_value(); }
  /// Reported when a part of the body hits something. Passes the change of speed, m/s.
  engine::Event<float> Struck;

  /// Called while a bone touches something.
  void Touched(const engine::Collision& collision);

  /// Returns the widest gap between two joined bones, m.
  float WidestGap() const { return _figure ? _figure->WidestGap() : 0; }

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  struct MetCar {
    engine::Ref<engine::RigidBody> body;
    float time = 0;
    float last = -1;  // flight time of the last touch
  };

  void Join(size_t index);
  bool IsNearBike() const;
  void StayNearBike();
  float LiftOffBike() const;
  void ChooseFlight();
  void TurnForFilm();
  engine::Quaternion Tumbling() const;
  engine::Quaternion Steep(const engine::RigidBody& chest) const;
  void Spread();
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
  float _side = 1;                          // side to which the rider flies
  size_t _spread = 0;                       // index into `spreads`, the same for all limbs
  engine::Quaternion _halfway{1, 0, 0, 0};  // rotation of the rider halfway through the tumble
  engine::Vector3 _tumble{0, 0, 0};         // rad/s
  float _flyTime = 0, _stillTime = 0;
  bool _isFrozen = false;
};

/// Reports to the ragdoll what one of its bones touches.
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
