// The three leagues of the daily tourney: which board is whose, who goes up or down, what a place
// pays.
#pragma once
#include <string>
#include <vector>

#include "classic/boards/leaderboard.h"
#include "engine/enum_names.h"
#include "engine/math.h"

namespace engine {
class Resources;
}
namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

/// The best first.
NAMED_ENUM(LeagueType, Gold, Silver, Bronze);
/// Of its cup.
engine::Color ColorOf(LeagueType league);
/// What a place at the end of the day means.
NAMED_ENUM(RankZone, Up, Stay, Down);

/// A colour of a bike that only a reward brings.
struct SkinReward {
  RECORD(SkinReward);
  FIELD(int, CarID) = -1;  // -1: none
  FIELD(int, SkinID) = 0;

  bool IsSet() const { return CarID >= 0; }
};

/// For all places after those of the row before it.
struct LeagueReward {
  RECORD(LeagueReward);
  FIELD(int, MinRankToRecive) = 0;  // the last place
  FIELD(int, Gems) = 0;
  FIELD(int, Tickets) = 0;
  FIELD(SkinReward, Colour);  // besides, for whoever does not have it yet
};

/// What one day pays.
struct RewardList {
  RECORD(RewardList);
  FIELD(std::vector<LeagueReward>, Places);  // the best first

  /// Nothing for a place behind the last row.
  LeagueReward For(int rank) const;
};

struct League {
  static constexpr size_t MostRows = 4;  // of places: the page has room for them

  RECORD(League);
  FIELD(LeagueType, Type) = LeagueType::Bronze;
  FIELD(std::vector<RewardList>, Rewards);  // another one each day

  const RewardList& RewardsOf(int day) const;
};
struct LeagueTable {
  RECORD(LeagueTable);
  FIELD(std::vector<League>, Leagues);
};

/// "TuesdaySilver" of that day.
BoardId BoardOf(LeagueType league, int day);

class Leagues {
 public:
  Leagues(engine::Resources& resources, game::legacy::FirebaseParameters& parameters);

  const League& Of(LeagueType type) const;
  int UpRank() const;    // so good one must be to go up
  int DownRank() const;  // from this place on one goes down
  RankZone ZoneOf(int rank) const;
  /// One league at most, and never beyond the best and the last.
  static LeagueType After(LeagueType league, RankZone zone);

 private:
  const LeagueTable& _table;
  const game::legacy::FirebaseParameters& _parameters;
};

}  // namespace classic
