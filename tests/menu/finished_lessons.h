// A player for tests of the lobby, in whose way stands no lesson.
#pragma once
#include "data/window_static_data.h"
#include "save/player_data.h"

namespace game {

/// Gives the player money and some completed missions, and marks all lessons as seen.
inline void FinishLessons(PlayerData& player) {
  player.OnceShowedWindowsData = {OnceShowedWindowTypeId::FirstBikeWindow,
                                  OnceShowedWindowTypeId::GarageTutorial};
  for (const auto& [value, name] : engine::TableOf<TutorialTypeId>().Entries())
    player.TutorialsProgress.ShowedTutorials.push_back(static_cast<TutorialTypeId>(value));
  player.Progress.Money = 1000;
  player.Progress.Prestige = player.Progress.Cup = 30;
  player.Progress.ClubPoints = 7;  // enough club points to open the first club
  player.Mission.Counts = {100, 0, 100, 0, 100};
}

}  // namespace game
