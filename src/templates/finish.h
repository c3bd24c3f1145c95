// The gate at the end of a race.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* FinishAddress = "Finish";
void DrawFinish(engine::SceneObject& gate);

/// Any gate's model, over all lanes. Answers what is seen of it.
engine::SceneObject& AddRoadWide(engine::SceneObject& gate, const char* model);

}  // namespace templates
