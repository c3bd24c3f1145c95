// The reward for a won level or a finished mission. Gems collected on the road are paid in
// addition.
#pragma once
#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// Money: gems. Gold: tickets. NewJob: opens a new level of the campaign.
NAMED_ENUM(WinRewardKind, Money, Gold, NewJob);

struct WinReward {
  RECORD(WinReward);
  FIELD(WinRewardKind, Kind) = WinRewardKind::Money;
  FIELD(int, Value) = 0;  // for NewJob, the number of the new level; otherwise the amount

  std::string_view Name() const {
    return Kind == WinRewardKind::Money ? "Money" : Kind == WinRewardKind::Gold ? "Gold" : "New map";
  }
  int Amount() const { return Kind == WinRewardKind::NewJob ? 1 : Value; }
};

}  // namespace classic
