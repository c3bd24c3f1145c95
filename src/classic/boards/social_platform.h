// Loads leaderboards and sends scores. As with an online service, an answer takes time and may
// fail.
//
//   const auto scores = co_await _platform.LoadScores(board);
//   if (!scores) …                                    // no connection
//
//   ISocialPlatform
//   ├ AndroidLocalSocialPlatform        keeps the boards on this device
//   └ InternetImitationSocialPlatform   makes another platform answer as if it were online
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "classic/boards/leaderboard.h"
#include "engine/async/task.h"

namespace classic {

class ISocialPlatform {
 public:
  /// The player's ID on every board. Other riders have IDs from 1.
  static constexpr const char* PlayerID = "0";
  using Scores = std::shared_ptr<const std::vector<ServerScore>>;
  using Names = std::optional<std::vector<std::string>>;

  virtual ~ISocialPlatform() = default;

  /// Returns all scores on the board with their ranks, the best first.
  virtual engine::Task<Scores> LoadScores(BoardId board) = 0;
  /// Returns the name of each rider in `ids`. The name of an unknown rider is empty. In the
  /// tourney, names change every day.
  virtual engine::Task<Names> LoadNames(std::vector<std::string> ids, int day) = 0;
  /// Sends the player's score. Only the highest score on each board counts. The score is kept even
  /// without a connection.
  virtual void ReportScore(const BoardId& board, int64_t score) = 0;
  /// Starts a new board of the tourney. Boards of earlier days may be deleted.
  virtual void BeginTourney(const BoardId& board) = 0;
};

}  // namespace classic
