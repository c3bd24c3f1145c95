// The engines of the bikes during the duel at the start. The bikes stand still while their engines
// rev. The player's finger controls one engine, and chance controls those of the rivals.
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

/// One bike that waits on the start line.
struct HeldBike {
  engine::Ref<CarControl> control;
  engine::Ref<engine::EngineSound> sound;
  engine::Vector3 place{0, 0, 0};

  /// Holds `bike` where it is. While `accelerate` reports true, the rider's hand opens the
  /// throttle.
  void Take(engine::SceneObject& bike, engine::Event<bool>& accelerate);
  void Hold() const;
  void Sound(float rpm) const;
  void LetGo() const;
};

class DragRacePlayerEngine : public engine::Component {
 public:
  // --- set by the template
  // How fast the revs rise near the top, 1/s; from idle they rise twice as fast.
  float increaseSpeed = 1.25f;
  float reduceSpeed = 4.5f;  // how fast the revs fall, 1/s
  /// If set, works out the revs of the next frame. `increaseSpeed` and `reduceSpeed` then have no
  /// effect.
  std::function<float(float rpm, bool isHeld)> needle;

  void Constructor(Race& race, Finger& finger);
  void Initialize();
  void StopDragRace();
  /// In the lesson, lets the revs rise more slowly, so that the player has more time.
  void SetSpeedMult(float value) { _speedMult = value; }

  /// Returns the revs, from 0 (idle) to 1 (the end of the dial).
  float Rpm() const { return engine::Clamp01(_rpm); }
  // Reported in every frame; true while the finger is on the screen.
  engine::Event<bool> Accelerate;
  // Reported when the finger touches the screen (true) or leaves it (false).
  engine::Event<bool> HoldEvent;

 protected:
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  Race* _race = nullptr;
  Finger* _finger = nullptr;
  HeldBike _bike;
  // The revs. If they are above 1, the needle stays at the end of the dial for a moment after the
  // finger is lifted.
  float _rpm = 0;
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
