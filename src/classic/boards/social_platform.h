// Where boards are read and scores are sent. As with any service on the net, an answer takes its
// time, and there may be none.
//
//   const auto scores = co_await _platform.LoadScores({.Board = board});
//   if (!scores) …                                    // no connection
//
//   ISocialPlatform
//   ├ AndroidLocalSocialPlatform        keeps the boards on this device
//   └ InternetImitationSocialPlatform   lets another one answer as if it were far away
#pragma once
#include <climits>
#include <optional>
#include <string>
#include <vector>

#include "classic/boards/leaderboard.h"
#include "engine/async/task.h"

namespace classic {

struct BoardRequest {
  BoardId Board;
  int From = 1, Count = INT_MAX;   // places
  std::vector<std::string> Users;  // only they; none: all
};

struct UserProfile {
  std::string ID, UserName;
};

class ISocialPlatform {
 public:
  /// The player's on every board; the others are numbered from 1.
  static constexpr const char* PlayerID = "0";
  using Scores = std::optional<std::vector<ServerScore>>;
  using Profiles = std::optional<std::vector<UserProfile>>;

  virtual ~ISocialPlatform() = default;

  /// The best first, with their ranks.
  virtual engine::Task<Scores> LoadScores(BoardRequest request) = 0;
  /// Whoever is unknown is left out. In the tourney everybody has another name each day.
  virtual engine::Task<Profiles> LoadUsers(std::vector<std::string> ids, int day) = 0;
  /// The player's highest score on a board counts. That one is kept, whether or not there is a
  /// connection.
  virtual void ReportScore(const BoardId& board, int64_t score) = 0;
  /// The tourney has gone on to this board: earlier days are not asked for any more.
  virtual void BeginTourney(const BoardId& board) = 0;
};

}  // namespace classic
