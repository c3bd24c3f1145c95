// What somebody gets for coming back. A day begins at three in the morning, by his own clock.
//
// - The daily reward: gems with the first visit of a day, more with each day in a row.
// - The daily bonus: a week of presents. Today's can be taken once; one that was missed is there
// for
//   a video. A new week begins after the seventh day, or after a long time away.
//
// Clocks go wrong, and right again. The last ten days on which he came are remembered: none of them
// brings anything twice, and the next one goes on from them. A day before the last one brings
// nothing, but nobody has to wait for a day that a wrong clock had shown.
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
/// assets/StaticData/Classic/DailyBonus.json: a week for each way to treat missed days.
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

  /// The menu opens. Gems that are in the purse now; none if he had them today.
  std::optional<int> ChargeDailyReward();
  /// How many days in a row he came before today.
  int Streak() const;

  /// A number that grows at three in the morning.
  int Today() const;

  // --- the week; days count from 1

  const std::vector<Gift>& On(int day) const;
  Slot SlotOf(int day);
  void TakeToday();
  /// He has seen a video for it.
  void TakeMissed(int day);

 private:
  const DailyRewardList& Presents() const;
  void KeepUp();
  void Give(int day, std::vector<int>& from);

  PlayerStats& _stats;
  Archive& _archive;
  GiftGiver& _giver;
  game::IDateProvider& _date;
  const game::legacy::FirebaseParameters& _parameters;
  const DailyRewardLists* _gifts;
};

}  // namespace classic
