// The view out of the rider's helmet. It leans with the bike, and away from cars on the right.
#pragma once
#include "bike/car_control.h"
#include "camera/camera_view.h"
#include "engine/scene/scene.h"

namespace game {

class CarSteer;
class Race;

class FirstPersonCamera : public engine::Component,
                          public ICameraViewCalculator,
                          public IFixedUpdateCalculator {
 public:
  // --- set by the template; in metres and degrees. Some values grow with the bike's acceleration
  // or lean.
  float startPitch = 9;  // the rider looks down by this angle
  float accelerationOffsetY = 0.002f, accelerationOffsetZ = -0.004f;
  // The view sinks as the bike gets faster. It is this many metres higher than usual when the bike
  // stands, and this many metres lower from 100 m/s on.
  float maxSpeedOffsetY = 0.06f;
  float maxShakeIntensity = 0.01f, maxShakeFrequency = 0.25f;
  float offsetXBesideCar = 0.35f, offsetYBesideCar = 0.1f;
  float leanRotationZ = 0.5f, leanRotationY = 0.15f;
  float steadyUntil = 6;  // the view stays level until the bike leans by this many degrees
  float angleBesideCar = 7.5f;
  // The view leans away from a car on the right that is less than this many metres away.
  float leanBesideCarFrom = 45;
  float startFieldOfView = 62;
  float accelerationFieldOfView = 0.2f;
  // Hides everything less than this many metres away, so that the rider's own helmet is not seen.
  float seesFrom = 0.32f;

  void Constructor(Race& race) { _race = &race; }
  /// Does nothing, because this view finds the player's bike by itself.
  void Follow(engine::Ref<engine::SceneObject>) override {}
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;
  void OnExit() override;

 protected:
  void OnLateUpdate() override;

 private:
  bool FindPlayer();
  /// Returns how close the next car on the right is, from 0 (far away) to 1 (very close).
  float CarOnTheRight() const;
  float HeightAtSpeed(float speed) const;

  Race* _race = nullptr;
  engine::Ref<CarControl> _player;
  engine::Ref<CarSteer> _steer;
  engine::Ref<engine::SceneObject> _head;
  engine::Vector3 _eyes{0, 0, 0};  // position of the eyes relative to the bike, m
  float _lean = 0;                 // how far the rider's head leans to the left, degrees
  engine::Vector3 _duck{0, 0, 0}, _shake{0, 0, 0};
  // Value of Camera::nearest before this view changed it. 0 while another view is shown.
  float _usualNearest = 0;
};

}  // namespace game
