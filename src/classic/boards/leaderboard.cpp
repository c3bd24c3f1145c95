/*
 * Keeps each rider's best score per board and works out ranks on request. Boards are found by name
 * and day, and riders by user ID. Ranks are not kept in the stored scores; Ranked sets them on
 * copies.
 */
#include "classic/boards/leaderboard.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace classic {

namespace {
constexpr int64_t DayLength = 86'400'000;  // one day in ms
}

int DayOf(engine::Date date) {
  // Division drops the rest of the day: 86,399,999 ms is day 0 and 86,400,000 ms is day 1.
  return static_cast<int>(date.ToUnix() / DayLength);
}
engine::Date BeginOf(int day) {
  return engine::Date::FromUnix(day * DayLength);
}

ServerScore* ServerLeaderboard::Find(const std::string& userID) {
  const auto found = std::ranges::find(Scores, userID, &ServerScore::UserID);
  // The pointer leads into Scores and may dangle once a rider is added.
  return found != Scores.end() ? &*found : nullptr;
}

void ServerLeaderboard::ReportScore(const std::string& userID, int64_t score, engine::Date now) {
  if (score < 0) throw std::out_of_range(fmt::format("a score of {} on {}", score, Name));
  ServerScore* entry = Find(userID);
  // An equal score keeps its old date, which decides ties in Ranked.
  if (entry && score <= entry->Value) return;
  if (!entry) entry = &Scores.emplace_back(ServerScore{.UserID = userID});
  entry->Value = score;
  entry->SetDate(now);
}

std::vector<ServerScore> ServerLeaderboard::Ranked() const {
  struct Place {
    const ServerScore* score;
    engine::Date date;
  };
  std::vector<Place> places;
  // Parses each date once here, not in every comparison of the sort.
  for (const ServerScore& score : Scores) places.push_back({&score, score.Date()});
  std::ranges::sort(places, [](const Place& a, const Place& b) {
    return a.score->Value != b.score->Value ? a.score->Value > b.score->Value : a.date < b.date;
  });
  std::vector<ServerScore> ranked;
  for (const Place& place : places) {
    ServerScore score = *place.score;
    score.Rank = static_cast<int>(ranked.size()) + 1;
    ranked.push_back(std::move(score));
  }
  return ranked;
}

ServerLeaderboard* LeaderboardStorage::Find(const BoardId& id) {
  for (ServerLeaderboard& board : Leaderboards)
    if (static_cast<const BoardId&>(board) == id) return &board;
  return nullptr;
}

ServerLeaderboard& LeaderboardStorage::GetLeaderboard(const BoardId& id) {
  if (ServerLeaderboard* board = Find(id)) return *board;
  ServerLeaderboard board;
  static_cast<BoardId&>(board) = id;
  // Adding a board can move the others, so references from earlier calls may no longer be valid.
  return Leaderboards.emplace_back(std::move(board));
}

}  // namespace classic
