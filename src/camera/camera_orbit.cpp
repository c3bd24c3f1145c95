#include "camera/camera_orbit.h"

#include "engine/async/wait.h"
#include "road/rhd_flipper.h"

namespace game {

using engine::Clamp;
using engine::Clamp01;
using engine::Time;
using engine::Vector2;
using engine::Vector3;

void CameraOrbit::Init() {
  _startPosition = transform.Position();
  _isPlaced = true;
  _euler = preset.Euler;
  transform.SetEuler(_euler);
}

void CameraOrbit::Rotate(Vector2 turn) {
  _turned = {Clamp(_turned.x + turn.x, leastTurn.x, mostTurn.x),
             Clamp(_turned.y + turn.y, FarthestRight(), mostTurn.y)};
}

/// Returns how far to the right the player can turn the camera, as a negative angle in degrees. The
/// camera must not leave the road.
float CameraOrbit::FarthestRight() const {
  const float room = (roadEdge - _startPosition.x) / std::abs(preset.SputnikOffset);
  return std::max(leastTurn.y, -std::asin(Clamp01(room)) * engine::RadiansToDegrees);
}

/// Moves the camera to its preset, quickly at first and then more slowly.
void CameraOrbit::OnUpdate() {
  if (!_isPlaced || !sputnik) return;
  const float delta = Time::Delta();
  Vector3 eye = sputnik->transform.LocalPosition();
  const float pace = Clamp(std::abs(eye.z - preset.SputnikOffset) / 7.5f, 0.1f, 1.25f);
  eye.z = engine::Lerp(eye.z, preset.SputnikOffset, pace * 5 * delta);
  sputnik->transform.SetLocalPosition(eye);

  const Vector3 wantedEuler = preset.Euler + Vector3(_turned, 0);
  _euler += (wantedEuler - _euler) * Clamp01(pace * 25 * delta);
  transform.SetEuler(_euler);

  const Vector3 target = _startPosition + preset.PositionOffset;
  const float distance = engine::Distance(transform.Position(), target);
  transform.SetPosition(engine::MoveTowards(transform.Position(), target,
                                            Clamp(2 * distance, 0.1f, 1.5f) * 5 * delta));
}

// --- touch

void TouchHandler::OnPress(const engine::Touch& touch) {
  _isDown = true;
  _touchDown = _touchCurrent = touch.position;
  _dragging.Stop();
  _dragging = Follow();
}

void TouchHandler::OnCancel() {
  _isDown = false;
  TouchUp();
}

Vector2 TouchHandler::Move(float speed) {
  constexpr float FullSpeedDrag = 600;  // a drag of this length turns the camera fastest, units
  // The point where the drag began slowly follows the finger. So the camera stops when the finger
  // rests. After a short drag, the point moves at this speed, units/s.
  constexpr float SlowestFollow = 120;
  // After a long drag, the point where the drag began follows the finger faster, by up to this many
  // times `SlowestFollow`.
  constexpr float FollowSpeedGain = 5;
  const Vector2 drag = _touchDown - _touchCurrent;
  const float length = std::hypot(drag.x, drag.y);
  if (length == 0) return {0, 0};
  const float strength = Clamp01(length / FullSpeedDrag);
  const float step = Time::Delta() * (strength * FollowSpeedGain + 1) * SlowestFollow * speed;
  _touchDown = _touchCurrent + drag * std::max(0.f, 1 - step / length);
  return drag / length * strength;
}

engine::Routine TouchHandler::Follow() {
  constexpr float SpeedAfterRelease = 2.5f, WeakestMove = 0.05f;
  for (float strength = 1; _isDown || strength > WeakestMove;) {
    const Vector2 move = Move(_isDown ? 1 : SpeedAfterRelease);
    strength = std::hypot(move.x, move.y);
    co_await engine::EndOfFrame();
    Moved(move);
  }
}

void OrbitRotator::Initialize(engine::Ref<TouchHandler> touchHandler) {
  touchHandler->Moved.Add(this, &OrbitRotator::OnMoved);
}

void OrbitRotator::OnMoved(Vector2 move) {
  const float aside = -move.x * _mirror->Hand();
  orbit->Rotate(Vector2(move.y * speed.x, aside * speed.y) * Time::Delta());
  _returning.Stop();
  _returning = WaitToReturn();
}

engine::Routine OrbitRotator::WaitToReturn() {
  co_await engine::Seconds(patience);
  orbit->ReturnToDefault();
}

}  // namespace game
