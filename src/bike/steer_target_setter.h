// Converts the movement of the finger into the x to which the bike steers.
#pragma once
#include "bike/car_steer.h"
#include "engine/scene/scene.h"
#include "road/lanes.h"

namespace game {

class Finger;

class SteerTargetSetter : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Ref<CarSteer> steer;
  engine::Vector2 clamp{-3, 3};  // lowest and highest x to which the player can steer, m
  float step = 0.05f;            // smallest movement of the target to which the bike reacts, m

  void Constructor(Finger& finger, StaticDataService& staticData);

  /// Sets the x to which the bike steers, without a delay. Forgets what the finger asked for
  /// before. Throws if `value` is outside `clamp`.
  void Set(float value);
  void SetLeftClamp(LineCount lines) { clamp.x = LeftSteerBorder(lines); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void RememberSwipe(float metres);

  Finger* _finger = nullptr;
  StaticDataService* _staticData = nullptr;
  float _rawTriggerPosition = 0;

  // While the bike keeps its start lane, it does not steer, but remembers where the finger went
  // since it touched the screen. It steers there when it may leave the lane.
  float _remembered = 0;  // m to the right
  float _swipe = 0;       // how far the present touch has moved, m to the right
  bool _isSwipe = false;  // true once the present touch has moved far enough to count
};

/// Pulls the bike sideways to its target, so that lane changes feel instant.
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
