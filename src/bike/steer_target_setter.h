// Turns the drag of a finger into the place across the road where the bike wants to be.
#pragma once
#include "bike/car_steer.h"
#include "engine/scene/scene.h"
#include "road/lanes.h"

namespace game {

class Finger;

class SteerTargetSetter : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<CarSteer> steer;
  engine::Vector2 clamp{-3, 3};  // m, how far left and right it may go
  float step = 0.05f;            // m; smaller changes are collected first

  void Constructor(Finger& finger, StaticDataService& staticData);

  /// Puts the target there at once. Outside the bounds is an error.
  void Set(float value);
  void SetLeftClamp(LineCount lines) { clamp.x = LeftSteerBorder(lines); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Finger* _finger = nullptr;
  StaticDataService* _staticData = nullptr;
  float _rawTriggerPosition = 0;
};

/// Pulls a bike toward its target with side forces, so that a lane change feels like a thought.
class ArcadeControl : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<CarSteer> steer;
  engine::Ref<SteerTargetSetter> target;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

 protected:
  void OnPhysicsStep() override;

 private:
  StaticDataService* _staticData = nullptr;
};

}  // namespace game
