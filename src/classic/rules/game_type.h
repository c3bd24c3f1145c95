// The modes of the classic game, and how a run can end.
#pragma once
#include "engine/enum_names.h"

namespace classic {

/// `Normal` is the campaign.
NAMED_ENUM(GameType, ShortRuns, Endurance, Cyber, Race, Normal, Unknown, Tournament, RaceKnockout,
           Heist, Endless);
/// Those that can be ridden. Only what is saved knows the other names.
inline constexpr GameType Modes[]{GameType::Normal, GameType::Race,  GameType::RaceKnockout,
                                  GameType::Cyber,  GameType::Heist, GameType::Endless};

/// `CarTrashed`: out of falls, or of health.
NAMED_ENUM(GameResult, CarTrashed, Win, Timeout, KnockFourthPlace, RivalWin, Nothing,
           KnockThirdPlace, KnockSecondPlace, Arrested);

/// What was asked for when the program started: ClassicSplash/Heist leads straight into a heist.
/// `Unknown`: the menu, as players have it.
struct AskedMode {
  GameType type = GameType::Unknown;
};

}  // namespace classic
