/*
 * Loads the table of leagues, checks it once and then answers questions about rewards, boards and
 * promotion. The lookups rely on those checks and do not repeat them, so a new rule for the table
 * belongs in LoadTable or CheckRewards. The numbers of the leagues matter too: Gold is 0 and
 * Bronze is 2, and they serve as index, offset and step.
 */
#include "classic/tourney/leagues.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "data/firebase_parameters.h"
#include "engine/content/resources.h"

namespace classic {

namespace {

constexpr const char* TablePath = "StaticData/Classic/Leagues";

void CheckRewards(const League& league) {
  const auto refuse = [&](std::string_view why) {
    throw engine::ContentError(fmt::format("{}.json: Rewards of the league {} {}", TablePath,
                                           engine::NameOf(league.Type), why));
  };
  if (league.Rewards.empty()) refuse("must have a list");
  for (const RewardList& list : league.Rewards) {
    if (list.Places.empty()) refuse("have a list without Places");
    if (list.Places.size() > League::MostRows)
      refuse(fmt::format("have more than {} Places in a list", League::MostRows));
    // With less_equal, equal neighbours are refused as well: 1, 3, 10 passes, but 3, 3 does not,
    // as its second row could never be reached.
    if (!std::ranges::is_sorted(list.Places, std::less_equal{}, &LeagueReward::MinRankToRecive))
      refuse("need a MinRankToRecive that grows from row to row");
  }
}

const LeagueTable& LoadTable(engine::Resources& resources) {
  const auto* table = resources.Load<LeagueTable>(TablePath);
  // A missing table is caught in the first round, before anything reads from it.
  for (const auto type : {LeagueType::Gold, LeagueType::Silver, LeagueType::Bronze})
    if (!table || std::ranges::count(table->Leagues, type, &League::Type) != 1)
      throw engine::ContentError(fmt::format("{}.json: the league {} must be there once", TablePath,
                                             engine::NameOf(type)));
  for (const League& league : table->Leagues) CheckRewards(league);
  return *table;
}

}  // namespace

engine::Color ColorOf(LeagueType league) {
  static constexpr engine::Color Colors[]{
      engine::Color::Hex(0xFFC247), engine::Color::Hex(0xDCE4F6), engine::Color::Hex(0xD08A5A)};
  return Colors[static_cast<int>(league)];
}

LeagueReward RewardList::For(int rank) const {
  // The first row that reaches the rank wins, which needs rows in growing order. With rows 1, 3
  // and 10, rank 2 gets the second row and rank 11 gets nothing.
  for (const LeagueReward& reward : Places)
    if (rank <= reward.MinRankToRecive) return reward;
  return {};
}

/// Returns the rewards of a day. The leagues use their lists in turn, each starting with a
/// different list, so that they differ on the same day.
const RewardList& League::RewardsOf(int day) const {
  // With seven lists, day 10 gives Gold list 3, Silver list 4 and Bronze list 5. CheckRewards has
  // ruled out an empty list, which would mean a division by zero.
  return Rewards[static_cast<size_t>(day + static_cast<int>(Type)) % Rewards.size()];
}

BoardId BoardOf(LeagueType league, int day) {
  static constexpr std::array Days{"Sunday",   "Monday", "Tuesday", "Wednesday",
                                   "Thursday", "Friday", "Saturday"};
  const auto weekday = static_cast<size_t>(BeginOf(day).Weekday());
  // The name comes back every seven days, so Day is needed to tell two weeks apart.
  return {.Name = fmt::format("{}{}", Days[weekday], engine::NameOf(league)), .Day = day};
}

Leagues::Leagues(engine::Resources& resources, game::legacy::FirebaseParameters& parameters)
    : _table(LoadTable(resources)), _parameters(parameters) {}

const League& Leagues::Of(LeagueType type) const {
  // Needs no check for a missing league, because LoadTable accepts only tables that have each one
  // once.
  return *std::ranges::find(_table.Leagues, type, &League::Type);
}

int Leagues::UpRank() const {
  return _parameters.TourneyLeagueUpgrade;
}
int Leagues::DownRank() const {
  return _parameters.TourneyLeagueDowngrade;
}

RankZone Leagues::ZoneOf(int rank) const {
  // With an UpRank of 10 and a DownRank of 31, places 11 to 30 stay. Up is tested first and wins
  // if the ranges overlap.
  return rank <= UpRank() ? RankZone::Up : rank < DownRank() ? RankZone::Stay : RankZone::Down;
}

LeagueType Leagues::After(LeagueType league, RankZone zone) {
  const int step = zone == RankZone::Up ? -1 : zone == RankZone::Down ? 1 : 0;
  return static_cast<LeagueType>(std::clamp(static_cast<int>(league) + step, 0, 2));
}

}  // namespace classic
