#include "classic/boards/record_service.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/boards/kept_record.h"
#include "classic/boards/social_platform.h"
#include "classic/purse/player_stats.h"
#include "data/firebase_parameters.h"
#include "engine/math.h"

namespace classic {

bool LeaderboardRecord::IsPlayer() const {
  return ID == ISocialPlatform::PlayerID;
}

const LeaderboardRecord* RecordCollection::Player() const {
  for (const LeaderboardRecord& record : Top)
    if (record.IsPlayer()) return &record;
  return nullptr;
}

LoadedBoard FakeBoard(const PlayerStats& player) {
  constexpr int Riders = 200, MostPoints = 1000;
  RecordCollection board;
  board.Top.push_back(
      {.Name = player.NickName(), .ID = ISocialPlatform::PlayerID, .Score = player.TotalScore()});
  for (int i = 0; i < Riders; ++i)
    board.Top.push_back(
        {.Name = fmt::format("user {}", i), .Score = engine::looks::Range(0, MostPoints)});
  std::ranges::sort(board.Top, std::greater(), &LeaderboardRecord::Score);
  int rank = 0;
  for (LeaderboardRecord& record : board.Top) record.Rank = ++rank;
  return std::make_shared<RecordCollection>(std::move(board));
}

GroupRecordService::GroupRecordService(engine::SettingsStore& settings, ISocialPlatform& platform,
                                       const PlayerStats& stats, Rules rules)
    : _settings(settings),
      _platform(platform),
      _stats(stats),
      _rules(std::move(rules)),
      _group(ReadKept<TourneyGroup>(settings, _rules.Key)) {}

engine::Task<LoadedBoard> GroupRecordService::Load(BoardId board) {
  const auto isFresh = [&] {
    return _group.Board != board || static_cast<int>(_group.Records.size()) <= _rules.Fewest;
  };
  const std::weak_ptr isAlive = _isAlive;
  const auto scores = co_await _platform.LoadScores(board);
  if (!scores || isAlive.expired()) co_return nullptr;
  if (isFresh()) Draw(board, *scores);
  Update(*scores);
  Keep(_settings, _rules.Key, _group);

  if (!_group.HasName && !_isPullingNames) PullNames().Forget();
  co_return Collect();
}

LoadedBoard GroupRecordService::Collect() const {
  RecordCollection board{_group.Records, _group.HasName};
  for (LeaderboardRecord& record : board.Top)
    if (record.IsPlayer()) record.Name = _stats.NickName();
  return std::make_shared<RecordCollection>(std::move(board));
}

/// Chooses the group of riders whom the player sees on the leaderboard: the player and the riders
/// closest in score.
void GroupRecordService::Draw(const BoardId& board, const Scores& scores) {
  _group = {.Board = board};
  const auto player = std::ranges::find(scores, ISocialPlatform::PlayerID, &ServerScore::UserID);
  if (player == scores.end()) return;
  const int first = std::max(1, std::min(player->Rank - _rules.Size / 2,
                                         static_cast<int>(scores.size()) - _rules.Size + 1));
  for (const ServerScore& score : scores) {
    const bool isNear = score.Rank >= first && score.Rank - first < _rules.Size;
    if (isNear && (score.Value <= _rules.NewcomerLimit || &score == &*player))
      _group.Records.push_back({.Name = LeaderboardRecord::NameWhileLoading, .ID = score.UserID});
  }
}

/// Updates the scores of the riders whom the player sees on the leaderboard. Removes cheaters and
/// riders who are no longer on the board.
void GroupRecordService::Update(const Scores& scores) {
  std::vector<LeaderboardRecord> ranked;
  for (const ServerScore& score : scores) {
    const auto record = std::ranges::find(_group.Records, score.UserID, &LeaderboardRecord::ID);
    if (record == _group.Records.end() || score.Value > _rules.CheaterLimit) continue;
    record->Score = static_cast<int>(score.Value);
    record->Rank = static_cast<int>(ranked.size()) + 1;
    ranked.push_back(std::move(*record));
  }
  _group.Records = std::move(ranked);
}

engine::Task<> GroupRecordService::PullNames() {
  _isPullingNames = true;
  std::vector<std::string> ids;
  for (const auto& record : _group.Records) ids.push_back(record.ID);
  const std::weak_ptr isAlive = _isAlive;
  const auto board = _group.Board;
  const auto names = co_await _platform.LoadNames(ids, board.Day);
  if (isAlive.expired()) co_return;
  _isPullingNames = false;
  // Loads the names again if the player has moved to another leaderboard in the meantime.
  if (_group.Board != board) {
    PullNames().Forget();
    co_return;
  }
  if (!names) co_return;  // there is no connection; the next load asks for the names again
  _group.HasName = true;
  for (auto& record : _group.Records) {
    const auto id = std::ranges::find(ids, record.ID);
    // A rider who joined the group while the names were loading has no name yet.
    const std::string name = id == ids.end() ? "" : (*names)[static_cast<size_t>(id - ids.begin())];
    if (name.empty())
      _group.HasName = false;
    else
      record.Name = name;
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
                          // Uses TourneyGroupSize on purpose: new groups have the same size on the
                          // tourney's board and on the endless board. EndlessGroupSize only decides
                          // when a group has too few riders left.
                          .Size = parameters.TourneyGroupSize,
                          .Fewest = parameters.EndlessGroupSize / 2,
                          .NewcomerLimit = parameters.EndlessGroupFilter,
                          .CheaterLimit = parameters.EndlessCheaterFilter}) {}

}  // namespace classic
