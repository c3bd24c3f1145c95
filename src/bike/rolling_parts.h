// Moves the visible parts of a bike. Wheels roll and follow the road, handlebars turn, and the
// stand folds away. These parts do not affect the physics.
#pragma once
#include <optional>

#include "bike/car_control.h"

namespace game {

class RollingParts : public engine::Component {
 public:
  using Part = engine::Ref<engine::SceneObject>;
  /// Position of the front wheel on most bikes, m. The wheel's height is also its radius.
  static constexpr engine::Vector3 FrontWheel{0, 0.33f, 0.72f};

  // --- set by the template
  engine::Ref<CarControl> control;
  Part steering;  // the fork and handlebars
  Part frontWheel, rearWheel;
  Part swingArm;                                  // carries the rear wheel
  float frontRadius = 0.33f, rearRadius = 0.33f;  // m
  float spinsAtLeast = 25;  // m/s; least speed of the rear tyre while the throttle is open
  // Share of the physical steering angle; at speed, real handlebars hardly move.
  float steeringShare = 0.5f;
  float steeringLimit = 30;  // degrees

  /// Angle of handlebars that were bent in a crash, degrees.
  std::optional<float> wrungBars;

  /// Folds the stand away. The stand is only used in the garage.
  static void Fold(engine::SceneObject& stand);

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  /// Returns the height of an axle's tyres above the bike's lowest point, m.
  float Rise(size_t left, size_t right) const;

  engine::Quaternion _steeringRest{1, 0, 0, 0};
  engine::Vector3 _frontRest{0, 0, 0};
  float _swingArmLength = 0.6f;                          // m
  float _frontAngle = 0, _rearAngle = 0, _barAngle = 0;  // degrees
};

}  // namespace game
