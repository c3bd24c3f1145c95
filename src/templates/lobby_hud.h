// What lies over the showroom between two races. See lobby/lobby_hud.h.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine
namespace game {
class UpgradesViewer;
}

namespace templates {

inline constexpr const char* LobbyHudAddress = "LobbyHud";
void DrawLobbyHud(engine::SceneObject& hud);

/// The three cards for the bike that the player rides.
game::UpgradesViewer& DrawUpgrades(engine::Rectangle& screen);

/// Seen once, over the first lobby.
void FirstBikeWindow(engine::SceneObject& window);

}  // namespace templates
