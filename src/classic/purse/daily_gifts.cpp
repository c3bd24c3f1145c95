#include "classic/purse/daily_gifts.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "core/date_providers.h"
#include "engine/content/resources.h"

namespace classic {

namespace {

constexpr int ResetHour = 3;
constexpr int FirstReward = 500, MoreEachDay = 100;  // gems

/// Days since 1970, each from three o'clock to three o'clock.
int DayAt(engine::Date date) {
  constexpr int64_t Length = 24 * 3600 * 1000;  // ms
  return static_cast<int>(date.PlusSeconds(-3600 * ResetHour).ToUnix() / Length);
}

/// Who flies west, or corrects his clock a little, has today again: as if nothing had happened.
bool IsHourTurned(int today, int last) {
  return today == last - 1;
}

void Check(const DailyRewardList& week, std::string_view name) {
  if (week.Days.size() != DailyGifts::Week)
    throw engine::ContentError(fmt::format("DailyBonus.json: {} has not seven Days", name));
}

bool Take(std::vector<int>& days, int day) {
  return std::erase(days, day) > 0;
}

}  // namespace

DailyGifts::DailyGifts(PlayerStats& stats, Archive& archive, GiftGiver& giver,
                       game::IDateProvider& date,
                       const game::legacy::FirebaseParameters& parameters,
                       engine::Resources& resources)
    : _stats(stats),
      _archive(archive),
      _giver(giver),
      _date(date),
      _parameters(parameters),
      _gifts(resources.Load<DailyRewardLists>("StaticData/Classic/DailyBonus")) {
  if (!_gifts) throw engine::ContentError("DailyBonus.json is missing");
  Check(_gifts->Reset, "Reset");
  Check(_gifts->WatchAD, "WatchAD");
  Check(_gifts->Nothing, "Nothing");
}

int DailyGifts::Today() const {
  return DayAt(_date.Date());
}

// --- the daily reward

int DailyGifts::Streak() const {
  return _stats.Gifts().RewardSeries;
}

std::optional<int> DailyGifts::ChargeDailyReward() {
  auto& gifts = _stats.Gifts();
  const int today = Today(), last = gifts.LastRewardDay;
  if (today == last || IsHourTurned(today, last)) return std::nullopt;
  const auto together = _archive.SaveTogether();
  gifts.LastRewardDay = today;
  _stats.Save();
  if (today < last) return std::nullopt;  // the clock was ahead
  gifts.RewardSeries = today == last + 1 ? gifts.RewardSeries + 1 : 0;
  const int gems = FirstReward + MoreEachDay * gifts.RewardSeries;
  _stats.AddCurrency(gems, Currency::Regular);
  return gems;
}

// --- the week

const DailyRewardList& DailyGifts::Presents() const {
  using enum game::legacy::DailyBonusVariantType;
  return _parameters.DailyBonusVariant == Reset     ? _gifts->Reset
         : _parameters.DailyBonusVariant == WatchAD ? _gifts->WatchAD
                                                    : _gifts->Nothing;
}

const std::vector<Gift>& DailyGifts::On(int day) const {
  return Presents().Days.at(static_cast<size_t>(day - 1)).Items;
}

/// Brings the week to today.
void DailyGifts::KeepUp() {
  auto& gifts = _stats.Gifts();
  const int today = Today(), last = gifts.DailyBonusDay, passed = today - last;
  if (passed == 0 || IsHourTurned(today, last)) return;
  gifts.DailyBonusDay = today;
  if (passed > 0) {
    using enum game::legacy::DailyBonusVariantType;
    const bool isTaken = gifts.DayAvaliables.empty();
    const bool hasMissed = passed > 1 || !isTaken;
    int next = gifts.DailySequence + passed;
    if (_parameters.DailyBonusVariant == Nothing) next = gifts.DailySequence + isTaken;
    const bool isNewWeek = last == 0 || next > Week || (_parameters.DailyBonusVariant == Reset && hasMissed);
    if (isNewWeek) {
      next = 1;
      gifts.DayMisseds.clear();
    } else if (_parameters.DailyBonusVariant == WatchAD) {
      for (int day = gifts.DailySequence + isTaken; day < next; ++day)
        gifts.DayMisseds.push_back(day);
    }
    gifts.DailySequence = next;
    gifts.DayAvaliables = {next};
  }
  _stats.Save();
}

DailyGifts::Slot DailyGifts::SlotOf(int day) {
  KeepUp();
  const auto& gifts = _stats.Gifts();
  if (std::ranges::count(gifts.DayAvaliables, day)) return Slot::Today;
  if (std::ranges::count(gifts.DayMisseds, day)) return Slot::Missed;
  return day > gifts.DailySequence ? Slot::ToCome : Slot::Taken;
}

void DailyGifts::TakeToday() {
  KeepUp();
  Give(_stats.Gifts().DailySequence, _stats.Gifts().DayAvaliables);
}

void DailyGifts::TakeMissed(int day) {
  Give(day, _stats.Gifts().DayMisseds);
}

void DailyGifts::Give(int day, std::vector<int>& from) {
  if (!Take(from, day)) return;
  const auto together = _archive.SaveTogether();
  for (const Gift& gift : On(day)) _giver.Give(gift);
  _stats.Save();
}

}  // namespace classic
