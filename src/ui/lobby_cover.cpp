/*
 * Switches off the lobby's HUD and its camera layers, and puts both back later.
 */
#include "ui/lobby_cover.h"

#include "content/game_factory.h"

namespace game {

void LobbyCover::HideLobby() {
  // An inactive HUD is not remembered here, so ShowLobby() does not switch it on by mistake.
  if (_factory->LobbyHud && _factory->LobbyHud->IsActive()) {
    _hud = _factory->LobbyHud;
    _hud->SetActive(false);
  }
  for (const auto& camera : world.FindAll<engine::Camera>())
    if (!camera->image) {
      _camera = camera;
      _layers = std::exchange(camera->layers, 0u);
    }
}

void LobbyCover::ShowLobby() {
  if (_hud && !_hud->IsDying()) _hud->SetActive(true);
  if (_camera) _camera->layers = _layers;
  _hud = nullptr;
  _camera = nullptr;
}

}  // namespace game
