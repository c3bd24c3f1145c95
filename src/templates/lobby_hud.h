// What lies over the showroom between two races. See lobby/lobby_hud.h.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* LobbyHudAddress = "LobbyHud";
void DrawLobbyHud(engine::SceneObject& hud);

/// Seen once, over the first lobby.
void FirstBikeWindow(engine::SceneObject& window);

}  // namespace templates
