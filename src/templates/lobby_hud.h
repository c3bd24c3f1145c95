// What lies over the showroom between two races. See lobby/lobby_hud.h.
#pragma once

namespace engine {
struct Box;
class Rectangle;
class SceneObject;
}  // namespace engine
namespace game {
class UpgradesViewer;
enum class CurrencyTypeId : int;
}  // namespace game

namespace templates {

inline constexpr const char* LobbyHudAddress = "LobbyHud";
void DrawLobbyHud(engine::SceneObject& hud);

/// What the player has of one currency. It shakes when that is too little.
void DrawCurrency(engine::Rectangle& place, game::CurrencyTypeId type, const engine::Box& box);

/// The three cards for the bike that the player rides.
game::UpgradesViewer& DrawUpgrades(engine::Rectangle& screen);

/// Seen once, over the first lobby.
void FirstBikeWindow(engine::SceneObject& window);

}  // namespace templates
