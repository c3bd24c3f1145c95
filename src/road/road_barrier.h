// A barrier with a striped arm that closes the outer lanes and opens again. Its signals are green
// while the barrier is open and red while it is closed. The signals flash before the arm moves. A
// bike that hits the arm breaks it and loses speed.
//
// The barrier starts to move when the player comes near.
#pragma once
#include "engine/async/routine.h"
#include "engine/physics/physics.h"
#include "engine/render/material.h"
#include "road/road_hazards.h"
#include "road/road_plan.h"

namespace game {

class Race;
class RoadBarrier;

struct BarrierSettings {
  float fromLane = 0.7f;        // m from the lane to the barrier's post
  float degreesPerSecond = 30;  // speed of the barrier's arm
  float openAngle = 80;         // angle of the open arm, degrees; 0 is closed
  float turnsLampAfter = 25;    // degrees that the arm moves before its signal changes colour
  float flashTime = 0.15f;      // in each flash, the signal is lit and then dark for this long, s
  float passableFrom = 55;      // degrees; from this angle on, a car fits under the arm
  float speedKept = 0.72f;      // a bike that breaks the barrier keeps this share of its speed
};

/// The arm of a barrier. There is one arm for closing one lane and another for closing two.
class RoadBarrierLine : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<RoadBarrier> barrier;
  engine::Ref<engine::Collider> trigger;
  std::vector<engine::Ref<engine::SceneObject>> segments;  // pieces of the arm, one for each metre

  void OnTriggerEnter(engine::Collider& other) override;
  /// Breaks the barrier's arm. Its pieces fly ahead of the bike. `speed` is the bike's speed before
  /// the hit.
  void Break(engine::Vector3 speed);
};

class RoadBarrier : public RoadHazard {
 public:
  // --- set by the template
  BarrierSettings settings;
  // Two arms: the first can close one lane, the second two. Each barrier uses only one of them.
  std::vector<engine::Ref<engine::SceneObject>> lines;
  // Steel beams over the road, one for each lane. They carry the signs.
  std::vector<engine::Ref<engine::SceneObject>> beams;
  // Signs above and on the lanes: `shutSigns` show a closed barrier, `openSigns` an open one.
  std::vector<engine::Ref<engine::SceneObject>> shutSigns, openSigns;
  std::shared_ptr<engine::Material> signal;  // colour of the barrier's signs
  std::shared_ptr<engine::Material> armLamps;

  void Constructor(RoadHazards& hazards, Race& race);

  /// Sets the barrier up. The arm starts to move when the player comes near.
  void Startup(const BarrierPlan& plan);
  bool IsOpened() const { return _isOpened; }
  bool IsBroken() const { return _isDead; }
  /// Switches the barrier off after its arm broke.
  void Die();

  std::optional<RoadHazards::Blocked> WhereBlocked() const override;

 private:
  engine::Routine Work();
  engine::Routine Flash();
  engine::Routine Swing(bool opens);
  void SetAngle(float angle);
  void ShowSignal(bool isOpen, bool isLit = true);
  float DistanceFromPlayer() const;

  Race* _race = nullptr;
  BarrierPlan _plan;
  engine::Ref<engine::SceneObject> _arm;
  float _side = 1;   // side of the road on which the barrier stands; 1 is right, -1 left
  float _angle = 0;  // present angle of the barrier's arm, degrees
  bool _isOpened = true, _isShutting = false, _isDead = false;
  engine::Routine _work;
};

}  // namespace game
