#include "camera/showroom_cameras.h"

#include <stdexcept>

#include "engine/render/camera.h"

namespace game {

void GarageCameraCalculator::Follow(engine::Ref<engine::SceneObject> target) {
  const auto orbit = target->Get<ICameraOrbit>();
  if (!orbit) throw std::logic_error(target->name + " is not contain CameraOrbit component");
  _cameraOrbit = orbit;
  FieldOfView = fieldOfView;
}

void GarageCameraCalculator::LateCalculate() {
  if (!_cameraOrbit) return;
  const auto eye = _cameraOrbit->Sputnik();
  if (!eye) return;
  Position = eye->transform.Position();
  Rotation = eye->transform.Rotation();
  const auto camera = Get<engine::Camera>();
  if (!camera || (covered.above <= 0 && covered.below <= 0)) return;
  const FittedView fitted = FitToFreePart(covered, fieldOfView, *camera);
  const float away = engine::Length(eye->transform.LocalPosition());
  Position -= Rotation * engine::Forward * (away * (fitted.farther - 1));
  Rotation = Rotation * engine::AngleAxis(-fitted.lifted, engine::Right);
  FieldOfView = fitted.fieldOfView;
}

void DragRaceCameraCalculator::Follow(engine::Ref<engine::SceneObject> target) {
  _target = target;
  _angle = FieldOfView = firstFieldOfView;
  Position = transform.Position();
  Rotation = transform.Rotation();
}

void DragRaceCameraCalculator::LateCalculate() {
  if (!_target) return;
  _angle = engine::MoveTowards(_angle, lastFieldOfView, narrowing * engine::Time::Delta());
  const engine::Vector3 place = _target->transform.Position();
  const engine::Vector3 side{place.x < 0 ? -1 : 1, 1, 1};  // the others stand beyond him
  const engine::Vector3 seen = place + looksAt * side, way = place + offset * side - seen;
  const float farther =
      firstFarther * engine::InverseLerp(lastFieldOfView, firstFieldOfView, _angle);
  const auto camera = Get<engine::Camera>();
  const FittedView fitted =
      camera ? FitToFreePart(covered, _angle, *camera) : FittedView{.fieldOfView = _angle};
  Position = seen + way * (fitted.farther * (1 + farther / engine::Length(way)));
  Rotation =
      engine::LookRotation(seen - Position) * engine::AngleAxis(-fitted.lifted, engine::Right);
  FieldOfView = fitted.fieldOfView;
}

void DragRaceCameraCalculator::OnExit() {
  if (_target) _target->Destroy();
  _target = nullptr;
}

}  // namespace game
