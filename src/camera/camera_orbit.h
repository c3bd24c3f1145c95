// Moves the camera round the bike in the lobby and the garage. The camera is at the end of an arm
// that turns about the bike. The player can turn this arm a little.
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

/// A position of the camera.
struct CameraTypePreset {
  float SputnikOffset = -60;                // place of the camera on the arm, m; always negative
  engine::Vector3 PositionOffset{0, 0, 0};  // m, moves the whole arm
  engine::Vector3 Euler{0, 0, 0};           // degrees, 0 to 360
};

class CameraOrbit : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> sputnik;  // position of the camera
  CameraTypePreset preset;
  // How far the player can turn the arm, degrees.
  engine::Vector2 leastTurn{-6, -40}, mostTurn{14, 40};  // up and down; to the sides
  float roadEdge = 4;  // x, m; farther right, a railing would hide the bike

  /// Starts at the current position. Turns to the preset without delay.
  void Init();
  /// Turns the arm. `turn` is in degrees: up and down, then to the sides.
  void Rotate(engine::Vector2 turn);
  /// Turns the arm back to the preset.
  void ReturnToDefault() { _turned = {0, 0}; }

 protected:
  void OnUpdate() override;

 private:
  engine::Vector3 _startPosition{0, 0, 0};
  engine::Vector3 _euler{0, 0, 0};  // stored here, because angles from the transform jump at 360
  engine::Vector2 _turned{0, 0};
  bool _isPlaced = false;

  float FarthestRight() const;
};

/// Turns a drag on the screen into smooth movement. The movement starts gently and continues for a
/// moment after the finger is lifted.
class TouchHandler : public engine::Component, public engine::ITouched {
 public:
  /// Reported in every frame of the movement. The vector points against the drag. Its length is 0
  /// to 1.
  engine::Event<engine::Vector2> Moved;
  engine::Event<> TouchUp;

  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override { _touchCurrent = touch.position; }
  void OnRelease(const engine::Touch&) override { OnCancel(); }
  void OnCancel() override;

 private:
  engine::Routine Follow();
  /// Moves a point toward the finger with a delay. Returns the vector for Moved.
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
  engine::Vector2 speed{50, 130};  // degrees/s at full strength: up and down, to the sides
  float patience = 5;              // seconds until the camera turns back

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }
  void Initialize(engine::Ref<TouchHandler> touchHandler);

 private:
  void OnMoved(engine::Vector2 move);
  engine::Routine WaitToReturn();
  RHDFlipper* _mirror = nullptr;
  engine::Routine _returning;
};

}  // namespace game
