// The leaderboards. The tourney has a new board each day for each league, such as "MondayGold",
// with the points of that day. The endless ride has one board, with distances, which never closes.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/device/clock.h"

namespace engine {
class SettingsStore;
}

namespace classic {

/// Returns the days since 1970.
int DayOf(engine::Date date);
engine::Date BeginOf(int day);

/// Identifies a board by name and day, because a name such as "MondayGold" returns every week.
struct BoardId {
  RECORD(BoardId);
  FIELD_AS(std::string, Name, "_id");
  FIELD_AS(int, Day, "_day") = 0;  // day of the board, or 0 if the board never closes

  bool IsSet() const { return !Name.empty(); }
  auto operator<=>(const BoardId&) const = default;
};

struct ServerScore {
  RECORD(ServerScore);
  FIELD_AS(int64_t, Value, "_value") = 0;
  FIELD_AS(std::string, UserID, "_userID");
  FIELD_AS(std::string, DateText, "_date");

  int Rank = 0;  // place on the board; set only by LoadScores

  /// Returns when the rider reached this score. For a simulated rider, returns the time up to which
  /// the rider's games have been simulated.
  engine::Date Date() const { return engine::Date::Parse(DateText).value_or(engine::Date()); }
  void SetDate(engine::Date date) { DateText = date.Text(); }
};

struct ServerLeaderboard : BoardId {
  RECORD_FROM(ServerLeaderboard, BoardId);
  FIELD_AS(std::vector<ServerScore>, Scores, "_scores");  // one per rider, in the order of joining

  ServerScore* Find(const std::string& userID);
  /// Saves the score if it is the rider's highest. Throws for a negative score.
  void ReportScore(const std::string& userID, int64_t score, engine::Date now);
  /// Returns the scores, the best first. Of equal scores, the earlier one comes first.
  std::vector<ServerScore> Ranked() const;
};

struct LeaderboardStorage {
  RECORD(LeaderboardStorage);
  FIELD_AS(std::vector<ServerLeaderboard>, Leaderboards, "_leaderboards");

  ServerLeaderboard* Find(const BoardId& id);
  /// Returns the board, or makes a new one.
  ServerLeaderboard& GetLeaderboard(const BoardId& id);
};

}  // namespace classic
