// A striped arm that swings shut over the outer lane and up again. Its signal, and the arrow heads
// on the lane, are green while one may pass and red while it is shut; they flash before the arm
// moves. Whoever rides into the arm breaks it, and loses speed.
//
// It sleeps until the player comes near, and then works by its own clock.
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
  float fromLane = 0.7f;        // m from the lane to its post
  float degreesPerSecond = 30;  // of the arm
  float openAngle = 80;         // degrees; 0 is shut
  float turnsLampAfter = 25;    // degrees
  float flashTime = 0.15f;      // s, each half of one
  float passableFrom = 55;      // degrees: high enough for a car
  float speedKept = 0.72f;      // share of it, by whoever breaks the arm
};

/// The arm, as wide as what it closes.
class RoadBarrierLine : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<RoadBarrier> barrier;
  engine::Ref<engine::Collider> trigger;
  std::vector<engine::Ref<engine::SceneObject>> segments;  // one a metre

  void OnTriggerEnter(engine::Collider& other) override;
  /// Its pieces fly ahead of whoever hit it.
  void Break(engine::Vector3 speed);
};

class RoadBarrier : public RoadHazard {
 public:
  // --- set by the template
  BarrierSettings settings;
  std::vector<engine::Ref<engine::SceneObject>> lines;  // arms over one lane, over two …
  std::vector<engine::Ref<engine::SceneObject>> beams;  // of the signals, one a lane
  std::vector<engine::Ref<engine::SceneObject>> shutSigns, openSigns;  // over the lanes and on them
  std::shared_ptr<engine::Material> signal;                            // of these signs
  std::shared_ptr<engine::Material> armLamps;

  void Constructor(RoadHazards& hazards, Race& race);

  /// Begins to wait for the player.
  void Startup(const BarrierPlan& plan);
  bool IsOpened() const { return _isOpened; }
  bool IsBroken() const { return _isDead; }
  /// The arm is gone: no lamp is lit any more.
  void Die();

  std::optional<RoadHazards::Blocked> WhereBlocked() const override;

 private:
  engine::Routine Work();
  engine::Routine Flash();
  engine::Routine Swing(bool opens);
  void SetAngle(float angle);
  void ShowSignal(bool isOpen, bool isLit = true);
  float WayFromPlayer() const;

  Race* _race = nullptr;
  BarrierPlan _plan;
  engine::Ref<engine::SceneObject> _arm;
  float _side = 1;   // of the road; 1: right
  float _angle = 0;  // degrees
  bool _isOpened = true, _isShutting = false, _isDead = false;
  engine::Routine _work;
};

}  // namespace game
