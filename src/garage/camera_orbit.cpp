/*
 * Moves the rig, its arm and its rotation towards the preset, a little in each frame. Nothing
 * moves until Init has stored the place from which PositionOffset is measured.
 */
#include "garage/camera_orbit.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Time;
using engine::Vector3;

void CameraOrbit::Init() {
  _startPosition = transform.Position();
  _isPlaced = true;
  transform.SetEuler(preset.Euler);
}

/// Fast while the eye is far from its place, then ever slower.
void CameraOrbit::OnUpdate() {
  if (!_isPlaced || !sputnik) return;
  const float delta = Time::Delta();
  Vector3 eye = sputnik->transform.LocalPosition();
  // Sets the speed of both arm and rotation. An eye 3.75 m from its place gives 0.5; from about
  // 9.4 m on, it stays 1.25.
  const float pace = Clamp(std::abs(eye.z - preset.SputnikOffset) / 7.5f, 0.1f, 1.25f);
  eye.z = engine::Lerp(eye.z, preset.SputnikOffset, pace * 5 * delta);
  sputnik->transform.SetLocalPosition(eye);

  const Vector3 euler = transform.Euler();
  transform.SetEuler(euler + (preset.Euler - euler) * Clamp01(pace * 25 * delta));

  const Vector3 target = _startPosition + preset.PositionOffset;
  const float away = engine::Distance(transform.Position(), target);
  // The speed lies between 0.5 and 7.5 m/s. The lower limit lets the rig arrive instead of
  // creeping.
  transform.SetPosition(
      engine::MoveTowards(transform.Position(), target, Clamp(2 * away, 0.1f, 1.5f) * 5 * delta));
}

}  // namespace game
