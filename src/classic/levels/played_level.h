// The level that is ridden now or comes next, and of which mode it is. The menu publishes it before
// anything is loaded; it holds until the next one.
#pragma once
#include "classic/levels/accident.h"
#include "classic/rules/game_type.h"

namespace classic {

/// Of the campaign none is set.
struct ModeFlags {
  bool IsRace = false, IsCyber = false, IsHeist = false, IsEndless = false;
};

class LevelManager;

class PlayedLevel : public ModeFlags {
 public:
  LevelManager* manager = nullptr;  // whose level it is; none before the first
  Accident CurrentJob;
  GameType GameType = GameType::ShortRuns;
  bool isBegunAnew = false;  // RESTART: it starts as quickly as it can

  bool IsCampaign() const { return !(IsRace || IsCyber || IsHeist || IsEndless); }
  void SetFlags(const ModeFlags& flags) { static_cast<ModeFlags&>(*this) = flags; }
};

}  // namespace classic
