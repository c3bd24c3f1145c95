// The modes of the classic game, and how a run can end.
#pragma once
#include "engine/enum_names.h"

namespace classic {

/// The modes. `Normal` is the campaign.
NAMED_ENUM(GameType, ShortRuns, Endurance, Cyber, Race, Normal, Unknown, Tournament, RaceKnockout,
           Heist, Endless);
/// The modes that the player can choose. Other modes only occur in saved data.
inline constexpr GameType Modes[]{GameType::Normal, GameType::Race,  GameType::RaceKnockout,
                                  GameType::Cyber,  GameType::Heist, GameType::Endless};

/// How a run ended. `CarTrashed` means that the player has no lives or no health left.
NAMED_ENUM(GameResult, CarTrashed, Win, Timeout, KnockFourthPlace, RivalWin, Nothing,
           KnockThirdPlace, KnockSecondPlace, Arrested);

/// The mode given at the program's start. For example, `--scene ClassicSplash/Heist` starts a heist
/// at once. `Unknown` opens the menu.
struct AskedMode {
  GameType type = GameType::Unknown;
};

}  // namespace classic
