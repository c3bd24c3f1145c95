// The level that is ridden now or comes next, and of which mode it is. The menu publishes it before
// anything is loaded; it holds until the next one.
#pragma once
#include "classic/levels/accident.h"
#include "classic/rules/game_type.h"

namespace classic {

class LevelManager;

class PlayedLevel {
 public:
  LevelManager* manager = nullptr;  // whose level it is; none before the first
  Accident CurrentJob;
  GameType GameType = GameType::Unknown;  // the mode; the very first ride has none
  bool isBegunAnew = false;               // RESTART: it starts as quickly as it can

  bool IsCampaign() const { return GameType == GameType::Normal || GameType == GameType::Unknown; }
  bool IsRace() const { return GameType == GameType::Race || GameType == GameType::RaceKnockout; }
  bool IsCyber() const { return GameType == GameType::Cyber; }
  bool IsHeist() const { return GameType == GameType::Heist; }
  bool IsEndless() const { return GameType == GameType::Endless; }
};

}  // namespace classic
