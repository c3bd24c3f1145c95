// The list of boosters, from assets/GameBoosters.json.
#pragma once
#include <string>
#include <vector>

#include "classic/purse/player_stats.h"
#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// The kinds of boosters. Hp and AddTime are only found on the road and work at once.
NAMED_ENUM(BoosterType, Nothing, Shield, FastAcceleration, StuddedTires, Repairs, Armored,
           LastChance, DriftMaster, SpeedBoost, RiskTaker, Hp, AddTime);

struct BoosterInfo {
  RECORD(BoosterInfo);
  FIELD(classic::BoosterType, BoosterType) = BoosterType::Nothing;
  FIELD(std::string, BoosterName);
  FIELD(std::string, BoosterDescription);  // one sentence for the shop
  FIELD(std::string, Image);               // name of the icon
  FIELD(int, GemsCost) = 0;
  FIELD(int, TicketsCost) = 0;  // if above 0, the booster costs tickets instead of gems

  Currency PaidIn() const { return TicketsCost > 0 ? Currency::Gold : Currency::Regular; }
  int Cost() const { return TicketsCost > 0 ? TicketsCost : GemsCost; }
};

struct GameBoosters {
  RECORD(GameBoosters);
  // Order in which boosters open and appear in the shop.
  FIELD(std::vector<BoosterType>, SortingList);
  FIELD(int, FirstLevel) = 10;    // campaign level that opens the first booster
  FIELD(int, LevelsBetween) = 5;  // levels until the next booster opens
  FIELD(std::vector<BoosterInfo>, BoostersInfo);
};

}  // namespace classic
