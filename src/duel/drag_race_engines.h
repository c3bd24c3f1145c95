// The engines of the bikes during the duel. The bikes stand still while the revs go up and down.
// The player's finger controls one engine. The rivals' engines rev at random.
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

/// A bike that is held on the start line.
struct HeldBike {
  engine::Ref<CarControl> control;
  engine::Ref<engine::EngineSound> sound;
  engine::Vector3 place{0, 0, 0};

  /// Holds `bike` at its place. The rider's hand opens the throttle while `accelerate` reports
  /// true.
  void Take(engine::SceneObject& bike, engine::Event<bool>& accelerate);
  void Hold() const;
  void Sound(float rpm) const;
  void LetGo() const;
};

class DragRacePlayerEngine : public engine::Component {
 public:
  // --- set by the template
  float increaseSpeed = 1.25f;  // 1/s, how fast the revs rise near the top; doubled at idle
  float reduceSpeed = 4.5f;     // 1/s, how fast the revs fall
  /// Optional. Returns the revs in the next frame, and replaces the two speeds above.
  std::function<float(float rpm, bool isHeld)> needle;

  void Constructor(Race& race, Finger& finger);
  void Initialize();
  void StopDragRace();
  /// Slows the rising revs in the tutorial, so that the player has more time.
  void SetSpeedMult(float value) { _speedMult = value; }

  /// Returns the revs, from 0 (idle) to 1 (the top of the dial).
  float Rpm() const { return engine::Clamp01(_rpm); }
  engine::Event<bool> Accelerate;  // reported each frame; true if the finger is held
  engine::Event<bool> HoldEvent;   // reported when the finger goes down (true) or up (false)

 protected:
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  Race* _race = nullptr;
  Finger* _finger = nullptr;
  HeldBike _bike;
  float _rpm = 0;  // can exceed 1, so that the needle stays at the top for a moment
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
