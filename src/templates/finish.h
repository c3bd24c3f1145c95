// Builds the finish of a race: the gate, spectators, fireworks and confetti.
#pragma once
#include "engine/render/particle_system.h"

namespace templates {

inline constexpr const char* FinishAddress = "Finish";
void DrawFinish(engine::SceneObject& gate);

/// Adds a gate's model across all lanes. Returns its visible object.
engine::SceneObject& AddRoadWide(engine::SceneObject& gate, const char* model);

/// Adds spectators beside the road. Fireworks and confetti start when a rider wins.
void AddCelebration(engine::SceneObject& gate);

/// Returns the look of a firework: a ball of sparks that hangs in the air, sinks and fades.
engine::ParticleLook Rocket(engine::Color color);

}  // namespace templates
