// The engines of the start duel. While they run their bikes stand still, and the revs go up and
// down: the player's under his finger, the rivals' as they please.
#pragma once
#include <functional>
#include <vector>

#include "bike/car_control.h"
#include "engine/scene/scene.h"

namespace engine {
class EngineSound;
}

namespace game {

class Finger;

class Race;

/// A bike on the start line.
struct HeldBike {
  engine::Ref<CarControl> control;
  engine::Ref<engine::EngineSound> sound;
  engine::Vector3 place{0, 0, 0};

  /// Its rider turns the throttle as long as `accelerate` is told.
  void Take(engine::SceneObject& bike, engine::Event<bool>& accelerate);
  void Hold() const;
  void Sound(float rpm) const;
  void LetGo() const;
};

class DragRacePlayerEngine : public engine::Component {
 public:
  // --- set by the template
  float increaseSpeed = 1.25f;  // a second at the top, twice that from idle
  float reduceSpeed = 4.5f;     // share a second
  /// Another needle: where it is a frame later. None: those two say it.
  std::function<float(float rpm, bool isHeld)> needle;

  void Constructor(Race& race, Finger& finger);
  void Initialize();
  void StopDragRace();
  /// The tutorial gives more time.
  void SetSpeedMult(float value) { _speedMult = value; }

  /// 0 is idle, 1 the top of the dial.
  float Rpm() const { return engine::Clamp01(_rpm); }
  engine::Event<bool> Accelerate;  // every frame: true as the revs rise
  engine::Event<bool> HoldEvent;   // the finger goes down, or up

 protected:
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  Race* _race = nullptr;
  Finger* _finger = nullptr;
  HeldBike _bike;
  float _rpm = 0;  // rises above 1: a needle held at the top stays there for a while
  float _speedMult = 1;
  bool _isRunning = false;
  bool _isTouched = false;
};

class DragRaceRivalEngine : public engine::Component {
 public:
  void Constructor(Race& race) { _race = &race; }
  void Initialize();
  void StopDragRace();

 protected:
  void OnPhysicsStep() override;

 private:
  struct Rival {
    HeldBike bike;
    float rpm = 0;
    engine::Event<bool> accelerate;
  };
  engine::Routine Rev(size_t index);
  engine::Routine Ramp(size_t index, float target);

  Race* _race = nullptr;
  std::vector<std::unique_ptr<Rival>> _rivals;
  bool _isRunning = false;
};

}  // namespace game
