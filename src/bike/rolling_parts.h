// Moves the visible parts of a bike. Wheels roll and follow the road, handlebars turn, and the
// stand folds away. These parts do not affect the physics.
#pragma once
#include <optional>

#include "bike/car_control.h"

namespace game {

class RollingParts : public engine::Component {
 public:
  using Part = engine::Ref<engine::SceneObject>;
  /// Position of the front wheel's axle on most bikes, m. Its height is also the wheel's radius.
  static constexpr engine::Vector3 FrontWheel{0, 0.33f, 0.72f};

  // --- set by the template
  engine::Ref<CarControl> control;
  Part steering;  // the fork and handlebars
  Part frontWheel, rearWheel;
  Part swingArm;                                  // holds the rear wheel
  float frontRadius = 0.33f, rearRadius = 0.33f;  // radius of each wheel, m
  // With open throttle, the rear wheel turns as if the bike rode at least this fast, m/s.
  float spinsAtLeast = 25;
  // The visible handlebars turn by this share of the steering angle in the physics. At speed, real
  // handlebars hardly move.
  float steeringShare = 0.5f;
  float steeringLimit = 30;  // largest angle of the handlebars, degrees

  /// Angle at which a crash has bent the handlebars, degrees. Not set if they are straight.
  std::optional<float> wrungBars;
  /// Straightens the handlebars at once, so that a new rider's hands fit them.
  void StraightenBars();

  /// Folds the stand away. The stand is only used in the garage.
  static void Fold(engine::SceneObject& stand);

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  /// Returns how far the suspension has lifted the wheels of one axle from their usual place, m.
  float Rise(size_t left, size_t right) const;

  engine::Quaternion _steeringRest{1, 0, 0, 0};
  engine::Vector3 _frontRest{0, 0, 0};
  float _swingArmLength = 0.6f;  // distance from the joint of the swing arm to the rear axle, m
  // Present angles of the wheels and the handlebars, degrees.
  float _frontAngle = 0, _rearAngle = 0, _barAngle = 0;
};

}  // namespace game
