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
struct PurseParts;
enum class CurrencyTypeId : int;
}  // namespace game

namespace templates {

inline constexpr const char* LobbyHudAddress = "LobbyHud";
void DrawLobbyHud(engine::SceneObject& hud);

/// Makes a purse show how much of a currency the player has. It shakes when the player cannot pay
/// for something, and what the player spends flies away over `sky`.
void CountCurrency(const game::PurseParts& purse, game::CurrencyTypeId type,
                   engine::Rectangle& sky);
/// Adds a purse for a currency, with a button that explains what it is for.
void DrawCurrency(engine::Rectangle& place, game::CurrencyTypeId type, const engine::Box& box);

/// Adds a light to a bar that shows upgrades. After an upgrade, the light flashes over the new
/// dash.
engine::Rectangle& DrawNewPoint(engine::Dashes& bar, const engine::Box& box);
/// Shows a new upgrade: its dash glows, the bar grows for a moment, and the new number starts large
/// and shrinks to its usual size.
void MoveAtNewPoint(engine::Animator& motion, engine::Rectangle& point, engine::Rectangle& place,
                    engine::Text& figure);

/// Returns the icons of Speed, Power and Nitro. The balance data choose one of two sets.
std::array<engine::Sprite, 3> CharacteristicIcons(const engine::World& world);
/// Adds three upgrade cards for the player's bike.
game::UpgradesViewer& DrawUpgrades(engine::Rectangle& screen);

/// Builds the window about the player's first bike, which opens only once.
void FirstBikeWindow(engine::SceneObject& window);

}  // namespace templates
