// The three leagues of the daily tourney: their boards, their rewards, and which places move up or
// down.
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

/// The leagues, from the best to the lowest.
NAMED_ENUM(LeagueType, Gold, Silver, Bronze);
/// Returns the colour of the league's cup.
engine::Color ColorOf(LeagueType league);
/// What happens to a player at the end of the day: move up a league, stay, or move down.
NAMED_ENUM(RankZone, Up, Stay, Down);

/// A colour for a bike. Players cannot buy this colour, they can only win it.
struct SkinReward {
  RECORD(SkinReward);
  FIELD(int, CarID) = -1;  // the bike that gets the colour, or -1 for no reward
  FIELD(int, SkinID) = 0;

  bool IsSet() const { return CarID >= 0; }
};

/// The reward for a range of places. The range starts after the last place of the previous row.
struct LeagueReward {
  RECORD(LeagueReward);
  FIELD(int, MinRankToRecive) = 0;  // last place that gets this reward
  FIELD(int, Gems) = 0;
  FIELD(int, Tickets) = 0;
  FIELD(SkinReward, Colour);  // only given if the player does not have this colour yet
};

/// The rewards for all places in one day's tourney.
struct RewardList {
  RECORD(RewardList);
  FIELD(std::vector<LeagueReward>, Places);  // starts with the best places

  /// Returns the reward for a place. It is empty for places after the last row.
  LeagueReward For(int rank) const;
};

struct League {
  static constexpr size_t MostRows = 4;  // the page has room for four rows

  RECORD(League);
  FIELD(LeagueType, Type) = LeagueType::Bronze;
  // One list of rewards for each day. After the last list, the first one is used again.
  FIELD(std::vector<RewardList>, Rewards);

  const RewardList& RewardsOf(int day) const;
};
struct LeagueTable {
  RECORD(LeagueTable);
  FIELD(std::vector<League>, Leagues);
};

/// Returns the league's board for a day, such as "TuesdaySilver".
BoardId BoardOf(LeagueType league, int day);

class Leagues {
 public:
  Leagues(engine::Resources& resources, game::legacy::FirebaseParameters& parameters);

  const League& Of(LeagueType type) const;
  int UpRank() const;    // last place that moves up a league
  int DownRank() const;  // first place that moves down a league
  RankZone ZoneOf(int rank) const;
  /// Returns the player's league for the next day: the same, the next better or the next lower one.
  static LeagueType After(LeagueType league, RankZone zone);

 private:
  const LeagueTable& _table;
  const game::legacy::FirebaseParameters& _parameters;
};

}  // namespace classic
