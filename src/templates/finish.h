// Where a race begins and ends: the line on the road, and the gate.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

inline constexpr const char* FinishAddress = "Finish";
void DrawFinish(engine::SceneObject& gate);

inline constexpr const char* StartLineAddress = "StartLine";
void DrawStartLine(engine::SceneObject& line);

}  // namespace templates
