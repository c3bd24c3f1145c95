// Gifts for players who come back. A day begins at 3 a.m. by the player's clock.
//
// - The daily reward: gems for the first visit of a day, more for each day in a row.
// - The daily bonus: a gift for each day of a week. Today's gift can be taken once. For a missed
//   gift, the player must watch a video. A new week begins after the seventh day, or after a long
//   absence.
//
// The device's clock may be ahead for a while and then be corrected. The day of the correction pays
// nothing, but the streak goes on, and the next day pays as usual. The last ten days with a visit
// are remembered, so that none of them pays twice.
#pragma once
#include <optional>

#include "classic/purse/gifts.h"
#include "data/firebase_parameters.h"

namespace engine {
class Resources;
}
namespace game {
class IDateProvider;
}

namespace classic {

struct DailyRewardItems {
  RECORD(DailyRewardItems);
  FIELD(std::vector<Gift>, Items);
};
struct DailyRewardList {
  RECORD(DailyRewardList);
  FIELD(std::vector<DailyRewardItems>, Days);
};
/// The gifts in assets/StaticData/Classic/DailyBonus.json: three lists, each with the gifts of a
/// week. The parameter DailyBonusVariant decides which list is used, and what happens after a
/// missed day.
struct DailyRewardLists {
  RECORD(DailyRewardLists);
  FIELD(DailyRewardList, Reset);
  FIELD(DailyRewardList, WatchAD);
  FIELD(DailyRewardList, Nothing);
};

class DailyGifts {
 public:
  static constexpr int Week = 7;
  enum class Slot { Taken, Missed, Today, ToCome };

  DailyGifts(PlayerStats& stats, Archive& archive, GiftGiver& giver, game::IDateProvider& date,
             const game::legacy::FirebaseParameters& parameters, engine::Resources& resources);

  /// Adds today's gems to the purse and returns their number. Returns none if they were already
  /// paid today. Called when the menu opens.
  std::optional<int> ChargeDailyReward();
  /// Returns on how many days in a row before today the player has opened the game.
  int Streak() const;

  /// Returns today's date as the number of days since 1970. A day begins at 3 a.m.
  int Today() const;

  // --- the gifts of the week; `day` is from 1 to 7

  const std::vector<Gift>& GiftsOn(int day) const;
  Slot SlotOf(int day);
  void TakeToday();
  /// Gives a missed gift after the player watched a video for it.
  void TakeMissed(int day);

 private:
  const DailyRewardList& Presents() const;
  void UpdateWeek();
  void Give(int day, std::vector<int>& from);

  PlayerStats& _stats;
  Archive& _archive;
  GiftGiver& _giver;
  game::IDateProvider& _date;
  const game::legacy::FirebaseParameters& _parameters;
  const DailyRewardLists* _gifts;
};

}  // namespace classic
