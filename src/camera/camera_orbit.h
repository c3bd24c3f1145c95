// Moves the camera round the bike in the lobby and the garage. The camera is at the end of an arm
// that turns around the bike. The player can turn this arm a little.
//
//   auto orbit = co_await factory.CreateCameraOrbit();     // the template "CameraOrbit"
//   orbit->transform.SetPosition(bike + Up * 0.35f);
//   camera->GarageView(orbit);
//   orbit->Get<OrbitRotator>()->Initialize(hud->GetInChildren<TouchHandler>());
//   orbit->Get<CameraOrbit>()->Init();
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/touch.h"

namespace game {

class RHDFlipper;

/// A position of the arm that holds the camera.
struct CameraTypePreset {
  float SputnikOffset = -60;                // length of the camera's arm as a negative number, m
  engine::Vector3 PositionOffset{0, 0, 0};  // moves the camera and its arm, m
  engine::Vector3 Euler{0, 0, 0};           // direction of the camera's arm, 0 to 360 degrees
};

class CameraOrbit : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> sputnik;  // the end of the arm, where the camera is
  CameraTypePreset preset;
  // How far the player can turn the camera's arm, degrees: x is up and down, y is to the sides.
  engine::Vector2 leastTurn{-6, -40}, mostTurn{14, 40};
  float roadEdge = 4;  // largest x of the camera, m; farther right, a railing would hide the bike

  /// Turns the camera's arm to the direction of its preset at once. The camera then moves to the
  /// end of the arm little by little.
  void Init();
  /// Turns the camera's arm by `turn.x` degrees up or down, and by `turn.y` degrees to the side.
  void Rotate(engine::Vector2 turn);
  /// Turns the camera's arm back to the direction of its preset.
  void ReturnToDefault() { _turned = {0, 0}; }

 protected:
  void OnUpdate() override;

 private:
  engine::Vector3 _startPosition{0, 0, 0};
  // Direction of the arm that holds the camera, degrees. Stored here, because the angles of
  // `transform` jump from 360 to 0.
  engine::Vector3 _euler{0, 0, 0};
  engine::Vector2 _turned{0, 0};
  bool _isPlaced = false;

  float FarthestRight() const;
};

/// Turns a drag on the screen into smooth movement, which starts gently and goes on for a moment
/// after the finger has left the screen.
class TouchHandler : public engine::Component, public engine::ITouched {
 public:
  /// Reported in every frame while a finger is on the screen, and until its movement has faded.
  /// Passes a vector that points against the drag and has a length of 0 to 1.
  engine::Event<engine::Vector2> Moved;
  engine::Event<> TouchUp;

  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override { _touchCurrent = touch.position; }
  void OnRelease(const engine::Touch&) override { OnCancel(); }
  void OnCancel() override;

 private:
  engine::Routine Follow();
  /// Returns the movement that `Moved` reports. Also lets the start of the drag follow the finger,
  /// so that the movement ends when the finger rests. `speed` 2 ends the movement twice as fast.
  engine::Vector2 Move(float speed);

  engine::Vector2 _touchDown{0, 0}, _touchCurrent{0, 0};
  bool _isDown = false;
  engine::Routine _dragging;
};

/// Turns the camera round the bike when the player drags. After a while the camera turns back.
class OrbitRotator : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CameraOrbit> orbit;
  // How fast the longest drag turns the camera, degrees/s: x is up and down, y is to the sides.
  engine::Vector2 speed{50, 130};
  float patience = 5;  // seconds without a drag after which the camera turns back

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }
  void Initialize(engine::Ref<TouchHandler> touchHandler);

 private:
  void OnMoved(engine::Vector2 move);
  engine::Routine WaitToReturn();
  RHDFlipper* _mirror = nullptr;
  engine::Routine _returning;
};

}  // namespace game
