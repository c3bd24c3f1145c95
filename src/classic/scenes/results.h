// The windows after a run, each at its address.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

inline constexpr const char* ResultWindowAddress = "Classic/ResultWindow";
inline constexpr const char* RewardWindowAddress = "Classic/RewardWindow";
inline constexpr const char* WinWindowAddress = "Classic/WinWindow";

void DrawResultWindow(engine::SceneObject& object);
void DrawRewardWindow(engine::SceneObject& object);
void DrawWinWindow(engine::SceneObject& object);

}  // namespace classic
