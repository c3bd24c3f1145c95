// The boosters as they ship: assets/GameBoosters.json.
#pragma once
#include <string>
#include <vector>

#include "classic/purse/player_stats.h"
#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// The last two lie on the road and do their work at once.
NAMED_ENUM(BoosterType, Nothing, Shield, FastAcceleration, StuddedTires, Repairs, Armored,
           LastChance, DriftMaster, SpeedBoost, RiskTaker, Hp, AddTime);

struct BoosterInfo {
  RECORD(BoosterInfo);
  FIELD(BoosterType, BoosterType) = BoosterType::Nothing;
  FIELD(std::string, BoosterName);
  FIELD(std::string, BoosterDescription);  // one sentence
  FIELD(std::string, Image);               // a sprite
  FIELD(int, GemsCost) = 0;
  FIELD(int, TicketsCost) = 0;  // above 0: it costs tickets, not gems

  Currency PaidIn() const { return TicketsCost > 0 ? Currency::Gold : Currency::Regular; }
  int Cost() const { return TicketsCost > 0 ? TicketsCost : GemsCost; }
};

struct GameBoosters {
  RECORD(GameBoosters);
  FIELD(std::vector<BoosterType>, SortingList);  // as they are shown, and open one after another
  FIELD(int, FirstLevel) = 10;                   // of the campaign, from 1: opens the first one
  FIELD(int, LevelsBetween) = 5;                 // from one to the next
  FIELD(std::vector<BoosterInfo>, BoostersInfo);
};

}  // namespace classic
