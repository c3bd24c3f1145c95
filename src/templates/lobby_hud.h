// What lies over the showroom between two races. See lobby/lobby_hud.h.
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

/// What the player has of one currency. It shakes when that is too little.
void DrawCurrency(engine::Rectangle& place, game::CurrencyTypeId type, const engine::Box& box);

/// Over a dash of a bar: it shines when that was won.
engine::Rectangle& DrawNewPoint(engine::Dashes& bar, const engine::Box& box);
/// A step was made: its dash glows, its place swells, and the new figure comes from larger.
void MoveAtNewPoint(engine::Animator& motion, engine::Rectangle& point, engine::Rectangle& place,
                    engine::Text& figure);

/// Of Speed, Power and Nitro; the balance can choose others for the garage.
std::array<engine::Sprite, 3> CharacteristicIcons(const engine::World& world);
/// The three cards for the bike that the player rides.
game::UpgradesViewer& DrawUpgrades(engine::Rectangle& screen);

/// Seen once, over the first lobby.
void FirstBikeWindow(engine::SceneObject& window);

}  // namespace templates
