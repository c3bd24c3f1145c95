#include "camera/showroom_cameras.h"

#include <stdexcept>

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
}

void DragRaceCameraCalculator::Follow(engine::Ref<engine::SceneObject> target) {
  _target = target;
  FieldOfView = firstFieldOfView;
  Position = transform.Position();
  Rotation = transform.Rotation();
}

void DragRaceCameraCalculator::LateCalculate() {
  if (!_target) return;
  FieldOfView =
      engine::MoveTowards(FieldOfView, lastFieldOfView, narrowing * engine::Time::Delta());
  const engine::Vector3 place = _target->transform.Position();
  Position = place + offset;
  Rotation = engine::LookRotation(place - Position);
}

void DragRaceCameraCalculator::OnExit() {
  if (_target) _target->Destroy();
  _target = nullptr;
}

}  // namespace game
