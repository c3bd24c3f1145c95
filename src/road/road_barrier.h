// A barrier with a striped arm that closes the outer lanes and opens again. Its signals are green
// while it is open and red while it is closed. They flash before the arm moves. A bike that hits
// the arm breaks it and loses speed.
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
  float fromLane = 0.7f;        // m from the lane to the post
  float degreesPerSecond = 30;  // speed of the arm
  float openAngle = 80;         // degrees; 0 is closed
  float turnsLampAfter = 25;    // degrees that the arm moves before its signal changes colour
  float flashTime = 0.15f;      // s, lit and dark each
  float passableFrom = 55;      // degrees; a car fits under the arm
  float speedKept = 0.72f;      // share of its speed that a bike keeps when it breaks the arm
};

/// The arm. There is one for each number of lanes that a barrier can close.
class RoadBarrierLine : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<RoadBarrier> barrier;
  engine::Ref<engine::Collider> trigger;
  std::vector<engine::Ref<engine::SceneObject>> segments;  // one for each metre

  void OnTriggerEnter(engine::Collider& other) override;
  /// Breaks the arm. Its pieces fly ahead of the bike, which had this speed.
  void Break(engine::Vector3 speed);
};

class RoadBarrier : public RoadHazard {
 public:
  // --- set by the template
  BarrierSettings settings;
  std::vector<engine::Ref<engine::SceneObject>> lines;  // arms for one lane, for two lanes
  std::vector<engine::Ref<engine::SceneObject>> beams;  // light of the signals, one for each lane
  std::vector<engine::Ref<engine::SceneObject>> shutSigns, openSigns;  // over the lanes and on them
  std::shared_ptr<engine::Material> signal;                            // of these signs
  std::shared_ptr<engine::Material> armLamps;

  void Constructor(RoadHazards& hazards, Race& race);

  /// Sets the barrier up. It starts to work when the player comes near.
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
  float WayFromPlayer() const;

  Race* _race = nullptr;
  BarrierPlan _plan;
  engine::Ref<engine::SceneObject> _arm;
  float _side = 1;   // side of the road; 1: right, -1: left
  float _angle = 0;  // degrees
  bool _isOpened = true, _isShutting = false, _isDead = false;
  engine::Routine _work;
};

}  // namespace game
