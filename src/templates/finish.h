// The gate at the end of a race.
#pragma once
#include "engine/render/particle_system.h"

namespace templates {

inline constexpr const char* FinishAddress = "Finish";
void DrawFinish(engine::SceneObject& gate);

/// Any gate's model, over all lanes. Answers what is seen of it.
engine::SceneObject& AddRoadWide(engine::SceneObject& gate, const char* model);

/// People beside the road, and fireworks and confetti as soon as somebody wins.
void AddCelebration(engine::SceneObject& gate);

/// A sphere of sparks that hangs, sinks and goes out.
engine::ParticleLook Rocket(engine::Color color);

}  // namespace templates
