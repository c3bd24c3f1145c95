// Prepares a bike for its rider: points for hands, feet and seat, and the rider's animations.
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

/// Adds the points for hands, feet and seat. `moto` must contain the bike's model with its parts
/// "Seat", "GripLeft", "PegLeft" and so on. `family` comes from the static data, for example
/// "Cross" or "SportMoto".
game::MotoBikerSitPosition& DrawSitPosition(engine::SceneObject& moto, std::string_view family);

/// Adds the animation state "Wait". The left foot is on the ground, and the bike leans to the left
/// by `bikeLean` degrees. The animator's value "Wait" blends the state in, from 0 to 1.
void DrawWait(engine::Animator& motion, engine::SceneObject& model,
              game::MotoBikerSitPosition& seat, float bikeLean);

/// Adds the rider's points and the state "Wait" to a racing bike. Also adds the spawner for its
/// rider and the animator for attacks, waiting and leaning. `model` is the child that contains the
/// visible bike, without physics. It leans with the rider. Call this after DrawRidingParts, when
/// the model exists.
game::PersonageOnGameMotoSpawner& DrawRiderRig(engine::SceneObject& bike,
                                               engine::SceneObject& model, std::string_view family,
                                               bool isPlayers = false);

}  // namespace templates
