// A rider who was thrown off. The bones become physical bodies that fly, tumble, slide and come to
// rest. Before the throw, physics ignores them.
//
// Joints alone are not enough at the speeds of this game. So the code here also keeps limbs
// attached, limits their spin, keeps the rider low, and stops everything after six seconds.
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

/// Speeds are in m/s, times in s.
struct RagdollSettings {
  float pushPower = 5;                // factor of the throw's power that the hip gets at once
  float leastPower = 23;              // added to the bike's speed
  float shareOfBike = 0.5f;           // share of the bike's speed that the rider keeps
  float leastRoll = 4, mostRoll = 7;  // rad/s, head over heels
  float banks = 3;                    // rad/s, to one side
  float limbSwing = 2;                // rad/s at most; random, so that falls differ
  // At first the rider stays above the bike and is little faster, so that both are in the frame.
  float nearBike = CloseTogether;
  float leastUp = 3.6f, mostAhead = 2, aside = 1.6f;  // relative to the bike
  // How the hip rises above the bike, before the bike turns into the rider's legs.
  float overBike = 2.1f, risesFor = 0.12f, staysUntil = 0.22f;  // m, s
  // First the rider turns away from the camera, with the head to the side. Then the rider tumbles,
  // each time differently. Halfway through, the pose is at its best for the camera.
  float turnSpeed = 16;                                             // rad/s
  float tumblesFrom = 0.2f, halfway = 0.31f, tumblesUntil = 0.42f;  // s; slow motion runs then
  float leastTumble = 10, mostTumble = 15;                          // rad/s
  float axisAside = 0.9f;                // how far the axis may tilt; 0 is always a cartwheel
  float leastDive = -35, mostDive = 70;  // degrees that the head is below the hip
  float mostAverted = 0.4f;              // how far the chest may turn aside
  float spreadTime = 0.8f;               // s; arms and legs spread for this long, or until landing
  float spreadSpeed = 16;                // rad/s

  float mostUp = 7;                    // a car's corner would throw the rider far higher
  float mostApart = 15;                // between a limb and the whole figure
  float mostSpin = 20;                 // rad/s
  float airDrag = 0.3f, roadDrag = 2;  // 1/s, for the speed along the road
  float afterTouch = 0.2f;             // the road's drag lasts this long after a touch
  float friction = 0.8f, slidingFriction = 0.2f, slidingSpeed = 20;

  float tiredAfter = 3, tiredDrag = 6;  // after this time all speeds fade
  float restSpeed = 0.3f, restTime = 0.3f, longest = 6;
  // Moves a rider off the roof of a car: first the rider slides to the side. After a longer time,
  // the car is ignored.
  float slidesOffAfter = 0.1f, carTime = 1.5f;
  float slideOff = 25;     // m/s2
  float fliesOver = 1.5f;  // m; the rider flies over roofs that are less than this above the body
};

/// One bone and its physical body.
struct RagdollBone {
  engine::Ref<engine::RigidBody> body;
  engine::Ref<engine::Collider> collider;
  int above = -1;                          // the bone that this one hangs on; always an earlier one
  engine::Ref<engine::SceneObject> joint;  // where the two bones meet
  engine::Vector3 along{0, -1, 0};         // direction of the limb, relative to the bone
  std::vector<engine::Vector3> spreads;    // possible directions, relative to the chest
  engine::JointSettings settings;          // for hinges: how far the joint bends from straight
};

class Ragdoll : public engine::Component {
 public:
  // --- set by the template
  RagdollSettings settings;
  std::vector<RagdollBone> ragDollBones;                    // the hip comes first
  std::vector<engine::Ref<engine::RigidBody>> pushedBones;  // only the hip

  void Constructor(engine::Physics& physics);

  /// Sets the bike that the rider sits on and is thrown from.
  void Init(engine::Ref<CarControl> carControl);
  engine::Ref<engine::RigidBody> RootHip() const;

  /// Turns the bones into physical bodies, in their present pose.
  void Enable();
  /// Throws the rider. `power` is the bike's speed.
  void Push(engine::Vector3 direction, float power);
  bool IsFlying() const { return _figure.has_value(); }
  /// A part of the body hit something. Passes the change of speed, m/s.
  engine::Event<float> Struck;

  /// Called while a bone touches something.
  void Touched(const engine::Collision& collision);

  /// The widest gap between two joined bones, m.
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
  size_t _spread = 0;                       // index of the spread, the same for all limbs
  engine::Quaternion _halfway{1, 0, 0, 0};  // rotation of the rider halfway through the tumble
  engine::Vector3 _tumble{0, 0, 0};         // rad/s
  float _flyTime = 0, _stillTime = 0;
  bool _isFrozen = false;
};

/// Tells the ragdoll what its bone touches.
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
