// The boards: who rode how far, or won how many points. The tourney's boards are named after a
// weekday and a league, "MondayGold", and hold the games of one day only; the endless one has no
// day.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/device/clock.h"

namespace engine {
class SettingsStore;
}

namespace classic {

/// Days since 1970.
int DayOf(engine::Date date);
engine::Date BeginOf(int day);

/// Two Mondays have two boards.
struct BoardId {
  RECORD(BoardId);
  FIELD_AS(std::string, Name, "_id");
  FIELD_AS(int, Day, "_day") = 0;  // 0: open for ever

  bool IsSet() const { return !Name.empty(); }
  auto operator<=>(const BoardId&) const = default;
};

struct ServerScore {
  RECORD(ServerScore);
  FIELD_AS(int64_t, Value, "_value") = 0;
  FIELD_AS(std::string, UserID, "_userID");
  FIELD_AS(std::string, DateText, "_date");

  int Rank = 0;  // in an answer

  /// When he won it. Of simulated riders: until when their games are counted.
  engine::Date Date() const { return engine::Date::Parse(DateText).value_or(engine::Date()); }
  void SetDate(engine::Date date) { DateText = date.Text(); }
};

struct ServerLeaderboard : BoardId {
  RECORD_FROM(ServerLeaderboard, BoardId);
  FIELD_AS(std::vector<ServerScore>, Scores, "_scores");  // in the order of their first games

  ServerScore* Find(const std::string& userID);
  /// The highest score counts. Throws for a negative one.
  void ReportScore(const std::string& userID, int64_t score, engine::Date now);
  /// The best first; of equal ones the earlier.
  std::vector<ServerScore> Ranked() const;
};

struct LeaderboardStorage {
  RECORD(LeaderboardStorage);
  FIELD_AS(std::vector<ServerLeaderboard>, Leaderboards, "_leaderboards");

  ServerLeaderboard* Find(const BoardId& id);
  /// Makes it if it is not there.
  ServerLeaderboard& GetLeaderboard(const BoardId& id);
};

}  // namespace classic
