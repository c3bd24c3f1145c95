/*
 * Holds the boards in memory and writes them all back to the settings after a load, a report or a
 * new tourney. Loading first brings the simulated riders up to the current time, then ranks
 * everyone. Answers are ready at once, so callers do not wait.
 */
#include "classic/boards/local_platform.h"

#include <algorithm>

#include "classic/boards/kept_record.h"
#include "classic/boards/simulated_users.h"
#include "classic/boards/tourney_clock.h"
#include "classic/purse/player_stats.h"

namespace classic {

AndroidLocalSocialPlatform::AndroidLocalSocialPlatform(engine::SettingsStore& settings,
                                                       const AndroidUserList& users,
                                                       const PlayerStats& stats,
                                                       TourneyClock& clock)
    : _settings(settings),
      _users(users),
      _stats(stats),
      _clock(clock),
      _storage(ReadKept<LeaderboardStorage>(settings, StorageKey)) {}

engine::Task<ISocialPlatform::Scores> AndroidLocalSocialPlatform::LoadScores(BoardId id) {
  ServerLeaderboard& board = _storage.GetLeaderboard(id);
  // Must come before Ranked, or the answer would lack the riders' latest points. It changes the
  // board, so a save follows.
  _users.Play(board, _clock.Date());
  Save();
  return engine::Task<Scores>::Finished(std::make_shared<std::vector<ServerScore>>(board.Ranked()));
}

engine::Task<ISocialPlatform::Names> AndroidLocalSocialPlatform::LoadNames(
    std::vector<std::string> ids, int day) {
  // Replaces each ID in place, so names keep the order of the IDs. GroupRecordService matches them
  // by index.
  for (std::string& id : ids) id = id == PlayerID ? _stats.NickName() : _users.NameOf(id, day);
  return engine::Task<Names>::Finished(std::move(ids));
}

void AndroidLocalSocialPlatform::ReportScore(const BoardId& board, int64_t score) {
  _storage.GetLeaderboard(board).ReportScore(PlayerID, score, _clock.Date());
  Save();
}

void AndroidLocalSocialPlatform::BeginTourney(const BoardId& board) {
  // Drops the boards of other days and leagues. Boards with day 0 never close and stay.
  std::erase_if(_storage.Leaderboards, [&](const ServerLeaderboard& other) {
    return other.Day != 0 && static_cast<const BoardId&>(other) != board;
  });
  Save();
}

void AndroidLocalSocialPlatform::Save() {
  Keep(_settings, StorageKey, _storage);
}

}  // namespace classic
