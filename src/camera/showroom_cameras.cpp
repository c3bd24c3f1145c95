#include "camera/showroom_cameras.h"

#include <stdexcept>

#include "camera/camera_orbit.h"

namespace game {

void GarageCameraCalculator::Follow(engine::Ref<engine::SceneObject> target) {
  const auto orbit = target->Get<CameraOrbit>();
  if (!orbit) throw std::logic_error(target->name + " is not contain CameraOrbit component");
  _cameraOrbit = orbit;
  Sun = {.side = 10.5f};  // over the front wheel
  FieldOfView = fieldOfView;
}

void GarageCameraCalculator::LateCalculate() {
  if (!_cameraOrbit) return;
  const auto eye = _cameraOrbit->sputnik;
  if (!eye) return;
  Position = eye->transform.Position();
  Rotation = eye->transform.Rotation();
  if (covered.above <= 0 && covered.below <= 0) return;
  const FittedView fitted = FitToFreePart(covered, fieldOfView, world);
  const float distance = engine::Length(eye->transform.LocalPosition());
  Position -= Rotation * engine::Forward * (distance * (fitted.farther - 1));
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
  // Mirrors the view if the player stands on the left, because the rivals are then on the right.
  const engine::Vector3 side{place.x < 0 ? -1 : 1, 1, 1};
  // Without rivals, the camera looks this many metres to the side of the bike.
  constexpr float ShiftWithoutRivals = 0.3f;
  Sun = {.side = 1.9f * side.x, .radius = 5.2f};  // between the player and the next rider
  const engine::Vector3 middle = looksAt + engine::Right * (rivals == 0 ? ShiftWithoutRivals : 0);
  const engine::Vector3 seen = place + middle * side, toCamera = place + offset * side - seen;
  // To raise the bikes on the screen, the camera looks farther down and gets a wider view.
  constexpr float ExtraPitch = 14.5f;    // how much farther down the camera looks, degrees
  constexpr float ExtraFieldOfView = 7;  // how much wider the view gets, degrees
  constexpr float RaiseTime = 0.15f;     // how long the change takes, s
  _raised = engine::Lerp(_raised, raised, 1 - std::exp(-engine::Time::Delta() / RaiseTime));
  const float farther =
      firstFarther * engine::InverseLerp(lastFieldOfView, firstFieldOfView, _angle);
  const float angle = _angle + ExtraFieldOfView * std::max(_raised, 0.f);
  const FittedView fitted = FitToFreePart(covered, angle, world);
  Position = seen + toCamera * (fitted.farther * (1 + farther / engine::Length(toCamera)));
  Rotation = engine::LookRotation(seen - Position) *
             engine::AngleAxis(ExtraPitch * _raised - fitted.lifted, engine::Right);
  FieldOfView = fitted.fieldOfView;
}

void DragRaceCameraCalculator::OnExit() {
  _raised = raised = 0;
  if (_target) _target->Destroy();
  _target = nullptr;
}

}  // namespace game
