// Stops drawing the lobby while a window covers all of it. A picture then costs less than half as
// much.
#pragma once
#include "engine/render/camera.h"
#include "engine/scene/scene.h"

namespace game {

class GameFactory;

class LobbyCover : public engine::Component {
 public:
  void Constructor(GameFactory& factory) { _factory = &factory; }

  /// Call this when the window has covered the lobby.
  void HideLobby();
  /// Call this before the window starts to disappear. Otherwise, the first picture without the
  /// window would be black.
  void ShowLobby();

 protected:
  void OnDestroyed() override { ShowLobby(); }

 private:
  GameFactory* _factory = nullptr;
  engine::Ref<engine::Camera> _camera;
  uint32_t _layers = 0;  // what the camera draws when the lobby is visible
  engine::Ref<engine::SceneObject> _hud;
};

}  // namespace game
