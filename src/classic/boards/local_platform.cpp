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

engine::Task<ISocialPlatform::Scores> AndroidLocalSocialPlatform::LoadScores(BoardRequest request) {
  ServerLeaderboard& board = _storage.GetLeaderboard(request.Board);
  _users.Play(board, _clock.Date());
  Save();
  auto scores = board.Ranked();
  std::ranges::sort(request.Users);
  std::erase_if(scores, [&](const ServerScore& score) {
    const bool isInRange = score.Rank >= request.From && score.Rank - request.From < request.Count;
    const bool isAskedFor =
        request.Users.empty() || std::ranges::binary_search(request.Users, score.UserID);
    return !isInRange || !isAskedFor;
  });
  co_return scores;
}

engine::Task<ISocialPlatform::Profiles> AndroidLocalSocialPlatform::LoadUsers(
    std::vector<std::string> ids, int day) {
  std::vector<UserProfile> profiles;
  for (const std::string& id : ids) {
    std::string name = id == PlayerID ? _stats.NickName() : _users.NameOf(id, day);
    if (!name.empty()) profiles.push_back({id, std::move(name)});
  }
  co_return profiles;
}

void AndroidLocalSocialPlatform::ReportScore(const BoardId& board, int64_t score) {
  _storage.GetLeaderboard(board).ReportScore(PlayerID, score, _clock.Date());
  Save();
}

void AndroidLocalSocialPlatform::BeginTourney(const BoardId& board) {
  std::erase_if(_storage.Leaderboards, [&](const ServerLeaderboard& other) {
    return other.Day != 0 && static_cast<const BoardId&>(other) != board;
  });
  Save();
}

void AndroidLocalSocialPlatform::Save() {
  Keep(_settings, StorageKey, _storage);
}

}  // namespace classic
