// A rider who has lost his bike: his bones become bodies that fly, tumble, slide and come to rest.
// Until then they are no part of the physics.
//
// What the joints alone cannot keep, at the speeds of this game, is kept here: no limb is torn off,
// whirls or runs ahead, nobody flies over the towers, and after six seconds he lies still.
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

/// Speeds in m/s, times in s.
struct RagdollSettings {
  float pushPower = 5;                // times the throw's power is what the hip gets at once
  float leastPower = 23;              // added to the bike's speed
  float shareOfBike = 0.5f;           // of the bike's velocity that he keeps
  float leastRoll = 4, mostRoll = 7;  // rad/s, head over heels
  float banks = 3;                    // rad/s, to one side
  float limbSwing = 2;                // rad/s at most, so that no two fly alike
  // For a moment he flies over his bike and little faster: one picture holds both.
  float nearBike = CloseTogether;
  float leastUp = 3.6f, mostAhead = 2, aside = 1.6f;  // of the bike
  // His hip, whatever lifts the bike: up there before it turns into his legs, then it stays there.
  float overBike = 2.1f, risesFor = 0.12f, staysUntil = 0.22f;  // m, s
  // He turns his back to whoever follows, and his head aside. Then he tumbles on, each time
  // otherwise, and halfway he is seen best.
  float turnSpeed = 16;                                             // rad/s
  float tumblesFrom = 0.2f, halfway = 0.31f, tumblesUntil = 0.42f;  // s; time is slow just then
  float leastTumble = 10, mostTumble = 15;                          // rad/s
  float axisAside = 0.9f;                // how far its axis may tilt; 0: always a cartwheel
  float leastDive = -35, mostDive = 70;  // degrees, his head below his hip
  float mostAverted = 0.4f;              // how far his chest may turn aside
  float spreadTime = 0.8f;               // s; so long he throws his limbs apart, until he lands
  float spreadSpeed = 16;                // rad/s

  float mostUp = 7;                    // a car's corner would throw him far higher
  float mostApart = 15;                // of a limb from the whole figure
  float mostSpin = 20;                 // rad/s
  float airDrag = 0.3f, roadDrag = 2;  // 1/s, of his speed along the road
  float afterTouch = 0.2f;             // so long the road counts after it was left
  float friction = 0.8f, slidingFriction = 0.2f, slidingSpeed = 20;

  float tiredAfter = 3, tiredDrag = 6;  // from then on all speeds fade
  float restSpeed = 0.3f, restTime = 0.3f, longest = 6;
  // He would ride on a car's roof: after a while he slides down its side, and if that does not help
  // the car no longer counts.
  float slidesOffAfter = 0.1f, carTime = 1.5f;
  float slideOff = 25;     // m/s2
  float fliesOver = 1.5f;  // m; a roof no higher above his hip than this does not stop him
};

/// One body of the figure, on its bone.
struct RagdollBone {
  engine::Ref<engine::RigidBody> body;
  engine::Ref<engine::Collider> collider;
  int above = -1;                          // the bone that it hangs on; always an earlier one
  engine::Ref<engine::SceneObject> joint;  // stands where the two meet
  engine::Vector3 along{0, -1, 0};         // the limb's direction, seen from the bone
  std::vector<engine::Vector3> spreads;    // where the limb may fly to, seen from the chest
  engine::JointSettings settings;          // hinges: how far it bends from straight
};

class Ragdoll : public engine::Component {
 public:
  // --- set by the template
  RagdollSettings settings;
  std::vector<RagdollBone> ragDollBones;                    // the hip first
  std::vector<engine::Ref<engine::RigidBody>> pushedBones;  // who gets the throw: the hip alone

  void Constructor(engine::Physics& physics);

  /// The bike that he sits on, and leaves with its speed.
  void Init(engine::Ref<CarControl> carControl);
  engine::Ref<engine::RigidBody> RootHip() const;

  /// From bones to bodies, exactly as they are now.
  void Enable();
  /// `power` is the bike's speed.
  void Push(engine::Vector3 direction, float power);
  bool IsFlying() const { return _figure.has_value(); }
  /// A part of him was stopped short: by so many m/s.
  engine::Event<float> Struck;

  /// A bone met something, or still lies on it.
  void Touched(const engine::Collision& collision);

  /// The widest open joint. m
  float WidestGap() const { return _figure ? _figure->WidestGap() : 0; }

 protected:
  void OnPhysicsStep() override;
  void OnDisabled() override;

 private:
  struct MetCar {
    engine::Ref<engine::RigidBody> body;
    float time = 0;
    float last = -1;  // of the flight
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
  float _side = 1;                          // to which he flies
  size_t _spread = 0;                       // which of them, for all limbs
  engine::Quaternion _halfway{1, 0, 0, 0};  // how he is turned then
  engine::Vector3 _tumble{0, 0, 0};         // rad/s
  float _flyTime = 0, _stillTime = 0;
  bool _isFrozen = false;
};

/// Tells the ragdoll what its bone meets.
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
