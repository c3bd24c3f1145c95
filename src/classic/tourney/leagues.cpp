#include "classic/tourney/leagues.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "data/firebase_parameters.h"
#include "engine/content/resources.h"

namespace classic {

namespace {

constexpr const char* Path = "StaticData/Classic/Leagues";

const LeagueTable& Load(engine::Resources& resources) {
  const auto* table = resources.Load<LeagueTable>(Path);
  for (const auto type : {LeagueType::Gold, LeagueType::Silver, LeagueType::Bronze})
    if (!table || std::ranges::count(table->Leagues, type, &League::Type) != 1)
      throw engine::ContentError(
          fmt::format("{}: the league {} must be there once", Path, engine::NameOf(type)));
  return *table;
}

}  // namespace

engine::Color ColorOf(LeagueType league) {
  static constexpr engine::Color Colors[]{
      engine::Color::Hex(0xFFC247), engine::Color::Hex(0xDCE4F6), engine::Color::Hex(0xD08A5A)};
  return Colors[static_cast<int>(league)];
}

LeagueReward League::RewardFor(int rank) const {
  for (const LeagueReward& reward : Rewards)
    if (rank <= reward.MinRankToRecive) return reward;
  return {};
}

SkinReward League::ColourOf(int day) const {
  const size_t days = Colours.size() * 2;
  const size_t turn = days ? static_cast<size_t>(day) % days : 0;
  return turn % 2 == 1 ? Colours[turn / 2] : SkinReward{};
}

BoardId BoardOf(LeagueType league, int day) {
  static constexpr std::array Days{"Sunday",   "Monday", "Tuesday", "Wednesday",
                                   "Thursday", "Friday", "Saturday"};
  const auto weekday = static_cast<size_t>(BeginOf(day).Weekday());
  return {.Name = fmt::format("{}{}", Days[weekday], engine::NameOf(league)), .Day = day};
}

Leagues::Leagues(engine::Resources& resources, game::legacy::FirebaseParameters& parameters)
    : _table(Load(resources)), _parameters(parameters) {}

const League& Leagues::Of(LeagueType type) const {
  return *std::ranges::find(_table.Leagues, type, &League::Type);
}

int Leagues::UpRank() const {
  return _parameters.TourneyLeagueUpgrade;
}
int Leagues::DownRank() const {
  return _parameters.TourneyLeagueDowngrade;
}

RankZone Leagues::ZoneOf(int rank) const {
  return rank <= UpRank() ? RankZone::Up : rank < DownRank() ? RankZone::Stay : RankZone::Down;
}

LeagueType Leagues::After(LeagueType league, RankZone zone) {
  const int step = zone == RankZone::Up ? -1 : zone == RankZone::Down ? 1 : 0;
  return static_cast<LeagueType>(std::clamp(static_cast<int>(league) + step, 0, 2));
}

}  // namespace classic
