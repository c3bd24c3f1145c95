// The gate at the end of a race.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* FinishAddress = "Finish";
void DrawFinish(engine::SceneObject& gate);

}  // namespace templates
