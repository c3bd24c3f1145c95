// Prepares a bike for its rider: where hands, feet and hips are, and how the rider moves.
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

/// Adds the points for hands, feet and hips. `moto` must contain the bike's model with the parts
/// "Seat", "GripLeft", "PegLeft" and so on. `family` is the bike's family, for example "Cross".
game::MotoBikerSitPosition& DrawSitPosition(engine::SceneObject& moto, std::string_view family);

/// Adds the pose of a waiting rider: the left foot is on the ground, and the bike leans to the left
/// by `bikeLean` degrees. The value "Wait" of the animator decides how far the rider is in this
/// pose, from 0 to 1.
void DrawWait(engine::Animator& motion, engine::SceneObject& model,
              game::MotoBikerSitPosition& seat, float bikeLean);

/// Prepares a bike for a race: adds the points for the rider, the animations for striking, waiting
/// and leaning, and the component that creates the rider. `model` is the child with the visible
/// bike, which leans with the rider. Call this after DrawRidingParts, when the model exists.
game::PersonageOnGameMotoSpawner& DrawRiderRig(engine::SceneObject& bike,
                                               engine::SceneObject& model, std::string_view family,
                                               bool isPlayers = false);

}  // namespace templates
