#include "classic/boards/record_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "classic/boards/kept_record.h"
#include "classic/boards/social_platform.h"
#include "classic/purse/player_stats.h"
#include "data/firebase_parameters.h"
#include "engine/async/wait.h"
#include "engine/math.h"

namespace classic {

namespace {
constexpr const char* NameWhileLoading = "Loading name...";
}

const LeaderboardRecord* RecordCollection::Player() const {
  const auto found = std::ranges::find(Top, true, &LeaderboardRecord::IsPlayer);
  return found != Top.end() ? &*found : nullptr;
}

GroupRecordService::GroupRecordService(engine::SettingsStore& settings, ISocialPlatform& platform,
                                       const PlayerStats& stats, Rules rules)
    : _settings(settings),
      _platform(platform),
      _stats(stats),
      _rules(std::move(rules)),
      _group(ReadKept<TourneyGroup>(settings, _rules.Key)) {}

engine::Task<IRecordService::Records> GroupRecordService::Load(BoardId board) {
  const auto isFresh = [&] {
    return _group.Board != board || static_cast<int>(_group.Records.size()) <= _rules.Fewest;
  };
  BoardRequest request{.Board = board};
  if (!isFresh())
    for (const auto& record : _group.Records) request.Users.push_back(record.ID);
  const std::weak_ptr isAlive = _isAlive;
  const auto scores = co_await _platform.LoadScores(std::move(request));
  if (!scores || isAlive.expired()) co_return std::nullopt;
  if (isFresh()) Draw(board, *scores);
  Update(*scores);
  Keep(_settings, _rules.Key, _group);

  if (!_group.HasName && !_isPullingNames) PullNames().Forget();
  co_return Collect();
}

RecordCollection GroupRecordService::Collect() const {
  RecordCollection collection{.HasNames = _group.HasName};
  for (const auto& record : _group.Records) {
    const bool isPlayer = record.ID == ISocialPlatform::PlayerID;
    collection.Top.push_back(
        {isPlayer ? _stats.NickName() : record.Name, record.Score, record.Rank, isPlayer});
  }
  return collection;
}

/// Chooses a new group: the player and the riders closest in score.
void GroupRecordService::Draw(const BoardId& board, const Scores& scores) {
  _group = {.Board = board};
  const auto player = std::ranges::find(scores, ISocialPlatform::PlayerID, &ServerScore::UserID);
  if (player == scores.end()) return;
  const int first = std::max(1, std::min(player->Rank - _rules.Size / 2,
                                         static_cast<int>(scores.size()) - _rules.Size + 1));
  for (const ServerScore& score : scores) {
    const bool isNear = score.Rank >= first && score.Rank - first < _rules.Size;
    if (isNear && (score.Value <= _rules.NewcomerLimit || &score == &*player))
      _group.Records.push_back({.Name = NameWhileLoading, .ID = score.UserID});
  }
}

void GroupRecordService::Update(const Scores& scores) {
  std::map<std::string_view, const ServerScore*> found;
  for (const ServerScore& score : scores) found[score.UserID] = &score;
  std::erase_if(_group.Records, [&](const GroupLeaderboardRecord& record) {
    const auto score = found.find(record.ID);
    return score == found.end() || score->second->Value > _rules.CheaterLimit;
  });
  std::ranges::sort(_group.Records, {},
                    [&](const GroupLeaderboardRecord& record) { return found[record.ID]->Rank; });
  int rank = 0;
  for (auto& record : _group.Records) {
    record.Score = static_cast<int>(found[record.ID]->Value);
    record.Rank = ++rank;
  }
}

engine::Task<> GroupRecordService::PullNames() {
  _isPullingNames = true;
  std::vector<std::string> ids;
  for (const auto& record : _group.Records) ids.push_back(record.ID);
  const std::weak_ptr isAlive = _isAlive;
  const auto profiles = co_await _platform.LoadUsers(std::move(ids), _group.Board.Day);
  if (isAlive.expired()) co_return;
  _isPullingNames = false;
  if (!profiles) co_return;  // there is no connection; the next load asks for the names again
  std::map<std::string_view, const UserProfile*> found;
  for (const UserProfile& profile : *profiles) found[profile.ID] = &profile;
  _group.HasName = true;
  for (auto& record : _group.Records) {
    if (const auto profile = found.find(record.ID); profile != found.end())
      record.Name = profile->second->UserName;
    else
      _group.HasName = false;  // the group has changed while the names were loading
  }
  Keep(_settings, _rules.Key, _group);
  GroupUpdated(Collect());
}

TourneyRecordService::TourneyRecordService(engine::SettingsStore& settings,
                                           ISocialPlatform& platform, const PlayerStats& stats,
                                           game::legacy::FirebaseParameters& parameters)
    : GroupRecordService(settings, platform, stats,
                         {.Key = "TourneyGroup",
                          .Size = parameters.TourneyGroupSize,
                          .Fewest = parameters.TourneyGroupSize / 2,
                          .NewcomerLimit = parameters.TourneyGroupLimit,
                          .CheaterLimit = parameters.TourneyScoreLimit}) {}

EndlessRecordService::EndlessRecordService(engine::SettingsStore& settings,
                                           ISocialPlatform& platform, const PlayerStats& stats,
                                           game::legacy::FirebaseParameters& parameters)
    : GroupRecordService(settings, platform, stats,
                         {.Key = "EndlessGroup",
                          // Uses TourneyGroupSize on purpose: new groups have the same size on both
                          // boards. EndlessGroupSize only decides when a group has too few riders
                          // left.
                          .Size = parameters.TourneyGroupSize,
                          .Fewest = parameters.EndlessGroupSize / 2,
                          .NewcomerLimit = parameters.EndlessGroupFilter,
                          .CheaterLimit = parameters.EndlessCheaterFilter}) {}

engine::Task<IRecordService::Records> FakeRecordService::Load(BoardId) {
  RecordCollection board;
  for (int i = 0; i < Count; ++i)
    board.Top.push_back({fmt::format("user {}", i), engine::random::Range(0, 1000)});
  board.Top.push_back({_stats.NickName(), _stats.TotalScore(), 0, true});
  std::ranges::sort(board.Top, std::greater(), &LeaderboardRecord::Score);
  int rank = 0;
  for (auto& record : board.Top) record.Rank = ++rank;
  co_await engine::RealSeconds(1);
  co_return board;
}

}  // namespace classic
