// Builds the HUD of the lobby. See lobby/lobby_hud.h.
#pragma once
#include <array>

#include "engine/ui/sprite.h"

namespace engine {
class Animator;
struct Box;
class Dashes;
class Rectangle;
class SceneObject;
class Text;
class World;
}  // namespace engine
namespace game {
class UpgradesViewer;
enum class CurrencyTypeId : int;
}  // namespace game

namespace templates {

inline constexpr const char* LobbyHudAddress = "LobbyHud";
void DrawLobbyHud(engine::SceneObject& hud);

/// Adds a counter for one currency. The counter shakes if the player has too little for a purchase.
void DrawCurrency(engine::Rectangle& place, game::CurrencyTypeId type, const engine::Box& box);

/// Adds a light over the newest dash of an upgrade bar.
engine::Rectangle& DrawNewPoint(engine::Dashes& bar, const engine::Box& box);
/// Animates a new upgrade. Its dash glows, the bar grows for a moment, and the new number appears
/// large and shrinks to its normal size.
void MoveAtNewPoint(engine::Animator& motion, engine::Rectangle& point, engine::Rectangle& place,
                    engine::Text& figure);

/// Returns the icons of Speed, Power and Nitro. The balance data choose between two sets of icons.
std::array<engine::Sprite, 3> CharacteristicIcons(const engine::World& world);
/// Adds three upgrade cards for the bike that the player rides.
game::UpgradesViewer& DrawUpgrades(engine::Rectangle& screen);

/// Builds the window that introduces the player's first bike. It opens only once.
void FirstBikeWindow(engine::SceneObject& window);

}  // namespace templates
