// What a won level or a closed mission gives, beside the gems of the ride itself.
#pragma once
#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

/// Gems, tickets, or another level of the campaign.
NAMED_ENUM(WinRewardKind, Money, Gold, NewJob);

struct WinReward {
  RECORD(WinReward);
  FIELD(WinRewardKind, Kind) = WinRewardKind::Money;
  FIELD(int, Value) = 0;  // how much, or the level that opens

  std::string_view Name() const {
    return Kind == WinRewardKind::Money ? "Money" : Kind == WinRewardKind::Gold ? "Gold" : "New map";
  }
  int Amount() const { return Kind == WinRewardKind::NewJob ? 1 : Value; }
};

}  // namespace classic
