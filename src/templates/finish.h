// Builds the finish: its gate, the spectators, fireworks and confetti.
#pragma once
#include "engine/render/particle_system.h"

namespace templates {

inline constexpr const char* FinishAddress = "Finish";
void DrawFinish(engine::SceneObject& gate);

/// Adds a model that reaches across all lanes, and returns its object.
engine::SceneObject& AddRoadWide(engine::SceneObject& gate, const char* model);

/// Adds spectators beside the road, and the fireworks and confetti for the winner.
void AddCelebration(engine::SceneObject& gate);

/// The look of one firework: a ball of sparks that hangs in the air, sinks and fades.
engine::ParticleLook Rocket(engine::Color color);

}  // namespace templates
