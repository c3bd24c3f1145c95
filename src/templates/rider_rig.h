// What a bike needs so that somebody can sit on it.
#pragma once
#include <string_view>

#include "engine/scene/ref.h"

namespace engine {
class Animator;
class SceneObject;
}  // namespace engine
namespace game {

class MotoBikerSitPosition;
class PersonageOnGameMotoSpawner;

}  // namespace game

namespace templates {

/// Places for hands, feet and seat. `moto` holds the bike's model: its parts "Seat", "GripLeft",
/// "PegLeft", … are found below it. `family` is that of the static data: "Cross", "SportMoto", …
game::MotoBikerSitPosition& DrawSitPosition(engine::SceneObject& moto, std::string_view family);

/// The state "Wait": his left foot is on the ground, and the bike leans to it, in degrees. It
/// follows the value "Wait", 0 to 1.
void DrawWait(engine::Animator& motion, engine::SceneObject& model,
              game::MotoBikerSitPosition& seat, float bikeLean);

/// The same for a bike that races, with the spawner that puts riders on it, and the animator that
/// makes them strike, wait and lean. `model` is a child of the bike that holds its model and
/// nothing of its physics: it leans with them. After DrawRidingParts, and after the model was
/// added.
game::PersonageOnGameMotoSpawner& DrawRiderRig(engine::SceneObject& bike,
                                               engine::SceneObject& model, std::string_view family,
                                               bool isPlayers = false);

}  // namespace templates
