// The gifts of the classic game: gems, tickets, or a colour for a bike.
//
//   _giver.Give({.Type = BonusType::Gem, .Count = 500});
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace classic {

class Archive;
class PlayerStats;

NAMED_ENUM(BonusType, Nothing, Gem, Ticket, Skin);

struct Gift {
  RECORD(Gift);
  FIELD(BonusType, Type) = BonusType::Nothing;
  FIELD(int, Count) = 0;
  // The bike and its new colour. Only set if the gift is a colour.
  FIELD(int, CarID) = 0;
  FIELD(int, SkinID) = 0;
  // How a list shows the gift: the colour of its text, and its glow.
  FIELD(engine::Color, Color) = {1, 1, 1, 1};  // text colour of the amount
  FIELD(bool, Glow) = false;
  FIELD(engine::Color, GlowColor) = {1, 1, 1, 1};
};

/// Remembers which colours the player has won. These colours cannot be bought.
class UnlockedPatterns {
 public:
  explicit UnlockedPatterns(Archive& archive);

  bool IsUnlocked(int car, int pattern) const;
  void Unlock(int car, int pattern);

 private:
  struct Pattern {
    RECORD(Pattern);
    FIELD(int, CarID) = 0;
    FIELD(int, SkinID) = 0;
  };
  struct UnlockedBonusPatterns {
    static constexpr auto SavedAs = "UnlockedBonusPatterns";
    RECORD(UnlockedBonusPatterns);
    FIELD(std::vector<Pattern>, Data);
  };

  Archive& _archive;
  UnlockedBonusPatterns _unlocked;
};

class GiftGiver {
 public:
  GiftGiver(PlayerStats& stats, UnlockedPatterns& patterns) : _stats(stats), _patterns(patterns) {}

  void Give(const Gift& gift);

 private:
  PlayerStats& _stats;
  UnlockedPatterns& _patterns;
};

}  // namespace classic
