// The rig around the bike in lobby and garage: an eye on a long arm. It eases to where its preset
// wants it; the camera's garage view sits on the eye.
//
//   auto orbit = co_await factory.CreateCameraOrbit();     // the template "CameraOrbit"
//   orbit->transform.SetPosition(bike + Up * 0.35f);
//   camera->GarageView(orbit);
//   orbit->Get<CameraOrbit>()->Init();
#pragma once
#include "camera/showroom_cameras.h"
#include "engine/scene/scene.h"

namespace game {

/// Where the eye comes to rest.
struct CameraTypePreset {
  float SputnikOffset = -60;                // m along the arm; behind its middle is negative
  engine::Vector3 PositionOffset{0, 0, 0};  // m, of the whole rig from where it was put
  engine::Vector3 Euler{0, 0, 0};           // degrees, 0 to 360
};

class CameraOrbit : public engine::Component, public ICameraOrbit {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> sputnik;  // the eye
  CameraTypePreset preset;

  /// Where the rig stands now is its place; it turns to its preset at once.
  void Init();
  engine::Ref<engine::SceneObject> Sputnik() const override { return sputnik; }

 protected:
  void OnUpdate() override;

 private:
  engine::Vector3 _startPosition{0, 0, 0};
  bool _isPlaced = false;
};

}  // namespace game
