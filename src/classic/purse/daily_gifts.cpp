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
constexpr int FirstReward = 500;  // daily reward on the first day, gems
constexpr int MoreEachDay = 100;  // gems added to the reward on each further day in a row

/// Returns the number of the day since 1970. Days begin at 3 a.m.
int DayAt(engine::Date date) {
  constexpr int64_t Length = 24 * 3600 * 1000;  // one day in ms
  return static_cast<int>(date.PlusSeconds(-3600 * ResetHour).ToUnix() / Length);
}

template <class Day>
void Remember(std::vector<Day>& days, Day day) {
  constexpr size_t RememberedDays = 10;
  while (days.size() >= RememberedDays) days.erase(days.begin());
  days.push_back(day);
}

void Check(const DailyRewardList& week, std::string_view name) {
  if (week.Days.size() != DailyGifts::Week)
    throw engine::ContentError(fmt::format("DailyBonus.json: {} has not seven Days", name));
  for (size_t day = 0; day < week.Days.size(); ++day)
    for (const Gift& gift : week.Days[day].Items)
      if (gift.Count < 0)
        throw engine::ContentError(
            fmt::format("DailyBonus.json: {}.Days[{}]: {} is no Count of a {}", name, day,
                        gift.Count, engine::NameOf(gift.Type)));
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
      _gifts(&resources.Get<DailyRewardLists>("StaticData/Classic/DailyBonus")) {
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
  auto& days = gifts.RewardDays;
  const int today = Today(), last = gifts.LastRewardDay;
  if (today == last) return std::nullopt;
  // Reads saves of older versions, which only contain the day of the last reward.
  if (days.empty() && last > 0) Remember(days, {last, gifts.RewardSeries});
  const auto seriesOf = [&](int day) -> std::optional<int> {
    const auto found = std::ranges::find(days, day, &RewardDay::Day);
    return found == days.end() ? std::nullopt : std::optional(found->Series);
  };
  const auto together = _archive.SaveTogether();
  const auto before = seriesOf(today);
  gifts.LastRewardDay = today;
  // A day that a wrong clock has already reached joins the streak when it really comes.
  gifts.RewardSeries = std::max(before.value_or(0), seriesOf(today - 1).value_or(-1) + 1);
  std::erase_if(days, [&](const RewardDay& day) { return day.Day == today; });
  Remember(days, {today, gifts.RewardSeries});
  _stats.Save();
  if (before || today < last) return std::nullopt;
  const int gems = FirstReward + MoreEachDay * gifts.RewardSeries;
  _stats.AddCurrency(gems, Currency::Regular);
  return gems;
}

// --- the gifts of the week

const DailyRewardList& DailyGifts::Presents() const {
  using enum game::legacy::DailyBonusVariantType;
  return _parameters.DailyBonusVariant == Reset     ? _gifts->Reset
         : _parameters.DailyBonusVariant == WatchAD ? _gifts->WatchAD
                                                    : _gifts->Nothing;
}

const std::vector<Gift>& DailyGifts::GiftsOn(int day) const {
  return Presents().Days.at(static_cast<size_t>(day - 1)).Items;
}

/// On a new day, chooses today's gift and notes which gifts the player has missed.
void DailyGifts::UpdateWeek() {
  auto& gifts = _stats.Gifts();
  auto& days = gifts.BonusDays;
  const int today = Today(), last = gifts.DailyBonusDay;
  if (today == last) return;
  // Reads saves of older versions, which only contain the day of the last visit.
  if (days.empty() && last > 0) days.push_back(last);
  gifts.DailyBonusDay = today;
  const bool isNew = !std::ranges::count(days, today);
  int before = 0;  // day of the last visit before today, or 0 without one
  for (const int day : days)
    if (day < today) before = std::max(before, day);
  if (isNew) Remember(days, today);
  if (isNew && today > last) {
    const int passed = today - before;
    using enum game::legacy::DailyBonusVariantType;
    const bool isTaken = gifts.DayAvaliables.empty();
    const bool hasMissed = passed > 1 || !isTaken;
    int next = gifts.DailySequence + passed;
    if (_parameters.DailyBonusVariant == Nothing) next = gifts.DailySequence + isTaken;
    const bool isNewWeek =
        before == 0 || next > Week || (_parameters.DailyBonusVariant == Reset && hasMissed);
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
  UpdateWeek();
  const auto& gifts = _stats.Gifts();
  if (std::ranges::count(gifts.DayAvaliables, day)) return Slot::Today;
  if (std::ranges::count(gifts.DayMisseds, day)) return Slot::Missed;
  return day > gifts.DailySequence ? Slot::ToCome : Slot::Taken;
}

void DailyGifts::TakeToday() {
  UpdateWeek();
  Give(_stats.Gifts().DailySequence, _stats.Gifts().DayAvaliables);
}

void DailyGifts::TakeMissed(int day) {
  Give(day, _stats.Gifts().DayMisseds);
}

void DailyGifts::Give(int day, std::vector<int>& from) {
  if (std::erase(from, day) == 0) return;
  const auto together = _archive.SaveTogether();
  for (const Gift& gift : GiftsOn(day)) _giver.Give(gift);
  _stats.Save();
}

}  // namespace classic
