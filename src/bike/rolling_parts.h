// Moves the visible parts of a bike: wheels roll and follow the road, handlebars turn, the stand
// folds away. Physics ignores it.
#pragma once
#include <optional>

#include "bike/car_control.h"

namespace game {

class RollingParts : public engine::Component {
 public:
  using Part = engine::Ref<engine::SceneObject>;
  /// Position of the front wheel on most bikes, m. Its height is also its radius.
  static constexpr engine::Vector3 FrontWheel{0, 0.33f, 0.72f};

  // --- set by the template
  engine::Ref<CarControl> control;
  Part steering;  // the fork and handlebars
  Part frontWheel, rearWheel;
  Part swingArm;                                  // carries the rear wheel
  float frontRadius = 0.33f, rearRadius = 0.33f;  // m
  float spinsAtLeast = 25;     // m/s; the rear tyre spins at least this fast with the throttle open
  float steeringShare = 0.5f;  // share of the physical angle: at speed, real handlebars hardly move
  float steeringLimit = 30;    // degrees

  /// Angle of handlebars that a crash has bent, in degrees.
  std::optional<float> wrungBars;

  /// Folds the stand away. It is only out in the garage.
  static void Fold(engine::SceneObject& stand);

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  /// Height of an axle's tyres above the bike's lowest point, m.
  float Rise(size_t left, size_t right) const;

  engine::Quaternion _steeringRest{1, 0, 0, 0};
  engine::Vector3 _frontRest{0, 0, 0};
  float _swingArmLength = 0.6f;                          // m
  float _frontAngle = 0, _rearAngle = 0, _barAngle = 0;  // degrees
};

}  // namespace game
