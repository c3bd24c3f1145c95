// Draws the windows after a run.
#pragma once

namespace engine {
class SceneObject;
}

namespace classic {

class RunResults;

inline constexpr const char* ResultWindowAddress = "Classic/ResultWindow";
inline constexpr const char* RewardWindowAddress = "Classic/RewardWindow";
inline constexpr const char* WinWindowAddress = "Classic/WinWindow";

/// Adds the component that opens the windows after a run, and the dark layer behind them.
RunResults& DrawRunResults(engine::SceneObject& run);
void DrawResultWindow(engine::SceneObject& object);
void DrawRewardWindow(engine::SceneObject& object);
void DrawWinWindow(engine::SceneObject& object);

}  // namespace classic
