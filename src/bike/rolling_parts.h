// Moves the parts of a bike's model as physics rolls it: wheels turn and follow the road, the bars
// steer, the stand is folded away. Only to be seen.
#pragma once
#include <optional>

#include "bike/car_control.h"

namespace game {

class RollingParts : public engine::Component {
 public:
  using Part = engine::Ref<engine::SceneObject>;
  /// Where it stands on most bikes, m; as high as it is large.
  static constexpr engine::Vector3 FrontWheel{0, 0.33f, 0.72f};

  // --- set by the template
  engine::Ref<CarControl> control;
  Part steering;  // turns about its own upright
  Part frontWheel, rearWheel;
  Part swingArm;                                  // carries the rear wheel
  float frontRadius = 0.33f, rearRadius = 0.33f;  // m
  float spinsAtLeast = 25;     // m/s of the rear tyre with the throttle open, however slow the bike
  float steeringShare = 0.5f;  // of the physical angle: at speed real bars hardly move
  float steeringLimit = 30;    // degrees

  /// Degrees; a hard blow has wrung them round.
  std::optional<float> wrungBars;

  /// Out in the garage, folded on the road.
  static void Fold(engine::SceneObject& stand);

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  /// How far the tyres of an axle stand above the bike's lowest point, m.
  float Rise(size_t left, size_t right) const;

  engine::Quaternion _steeringRest{1, 0, 0, 0};
  engine::Vector3 _frontRest{0, 0, 0};
  float _swingArmLength = 0.6f;                          // m
  float _frontAngle = 0, _rearAngle = 0, _barAngle = 0;  // degrees
};

}  // namespace game
