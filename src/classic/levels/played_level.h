// The current or next level, and its mode. The menu sets it before anything is loaded. It stays
// until the next level is set.
#pragma once
#include "classic/levels/accident.h"
#include "classic/rules/game_type.h"

namespace classic {

class LevelManager;

class PlayedLevel {
 public:
  LevelManager* manager = nullptr;  // manager of the mode, or none in the very first run
  Accident CurrentJob;
  // The mode of the level. `Unknown` in the player's very first run.
  classic::GameType GameType = GameType::Unknown;
  bool isRestart = false;  // true after RESTART, which does not open the shop

  bool IsCampaign() const { return GameType == GameType::Normal || GameType == GameType::Unknown; }
  bool IsRace() const { return GameType == GameType::Race || GameType == GameType::RaceKnockout; }
  bool IsCyber() const { return GameType == GameType::Cyber; }
  bool IsHeist() const { return GameType == GameType::Heist; }
  bool IsEndless() const { return GameType == GameType::Endless; }
};

}  // namespace classic
