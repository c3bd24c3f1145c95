// The windows after a run, each at its address.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

class RunResults;

inline constexpr const char* ResultWindowAddress = "Classic/ResultWindow";
inline constexpr const char* RewardWindowAddress = "Classic/RewardWindow";
inline constexpr const char* WinWindowAddress = "Classic/WinWindow";

/// Who opens them, with the dark behind them: a part of the run.
RunResults& DrawRunResults(engine::SceneObject& run);
void DrawResultWindow(engine::SceneObject& object);
void DrawRewardWindow(engine::SceneObject& object);
void DrawWinWindow(engine::SceneObject& object);

}  // namespace classic
