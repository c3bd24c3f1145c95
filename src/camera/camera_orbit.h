// The rig around the bike in lobby and garage: an eye on a long arm. It eases to where its preset
// wants it; the camera's garage view sits on the eye. The player's finger turns it a little.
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

/// Where the eye comes to rest.
struct CameraTypePreset {
  float SputnikOffset = -60;                // m along the arm; behind its middle is negative
  engine::Vector3 PositionOffset{0, 0, 0};  // m, of the whole rig from where it was put
  engine::Vector3 Euler{0, 0, 0};           // degrees, 0 to 360
};

class CameraOrbit : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> sputnik;  // the eye
  CameraTypePreset preset;
  // How far a finger may turn it from there, degrees.
  engine::Vector2 leastTurn{-6, -40}, mostTurn{14, 40};  // up and down; to the sides
  float roadEdge = 4;  // m to the right: beyond it a railing would hide the bike

  /// Where the rig stands now is its place; it turns to its preset at once.
  void Init();
  /// By so many degrees: up and down, to the sides.
  void Rotate(engine::Vector2 turn);
  /// Back to the preset.
  void ReturnToDefault() { _turned = {0, 0}; }

 protected:
  void OnUpdate() override;

 private:
  engine::Vector3 _startPosition{0, 0, 0};
  engine::Vector3 _euler{0, 0, 0};  // as it stands now; its own, since read angles jump at 360
  engine::Vector2 _turned{0, 0};
  bool _isPlaced = false;

  float FarthestRight() const;
};

/// Turns the finger's way on an element of the interface into moves that begin softly and run out
/// after it was lifted.
class TouchHandler : public engine::Component, public engine::ITouched {
 public:
  /// Every frame while it moves: against the finger's way, 1 long at most.
  engine::Event<engine::Vector2> Moved;
  engine::Event<> TouchUp;

  void OnPress(const engine::Touch& touch) override;
  void OnDrag(const engine::Touch& touch) override { _touchCurrent = touch.position; }
  void OnRelease(const engine::Touch&) override { OnCancel(); }
  void OnCancel() override;

 private:
  engine::Routine Follow();
  /// The lagging point comes after the finger; answers the way that was missing.
  engine::Vector2 Move(float speed);

  engine::Vector2 _touchDown{0, 0}, _touchCurrent{0, 0};
  bool _isDown = false;
  engine::Routine _dragging;
};

/// Lets the player look at the bike from other sides. Left alone, it turns back.
class OrbitRotator : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CameraOrbit> orbit;
  engine::Vector2 speed{50, 130};  // degrees/s at a full move: up and down, to the sides
  float patience = 5;              // s

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }
  void Initialize(engine::Ref<TouchHandler> touchHandler);

 private:
  void OnMoved(engine::Vector2 move);
  engine::Routine WaitToReturn();
  RHDFlipper* _mirror = nullptr;
  engine::Routine _returning;
};

}  // namespace game
