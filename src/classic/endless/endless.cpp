#include "classic/endless/endless.h"

#include <algorithm>

#include "classic/boards/social_platform.h"
#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "data/firebase_parameters.h"
#include "engine/math.h"

namespace classic {

namespace {
const BoardId Board{"Endless"};
}

Endless::Endless(Archive& archive, PlayerStats& stats, ISocialPlatform& platform,
                 EndlessRecordService& records, game::legacy::FirebaseParameters& parameters)
    : _archive(archive),
      _stats(stats),
      _platform(platform),
      _records(records),
      _favoritesCount(parameters.Endless.FavoritesCount) {
  _archive.TryLoad(_rows);
  _records.GroupUpdated.Add(this, &Endless::Remember);
  _stats.NameChanged.Add(this, &Endless::ForgetBoard);
}

int Endless::RecordBike() const {
  return _stats.EndlessRecordCar();
}

bool Endless::IsUserPlayedInEndless() const {
  return _stats.EndlessRecord() > 0;
}

void Endless::AddScore(float metres, int bike) {
  ForgetBoard();
  if (metres > _stats.EndlessRecord()) _stats.SetEndlessRecord(metres, bike);
  _platform.ReportScore(Board, static_cast<int64_t>(_stats.EndlessRecord()));
}

engine::Task<IRecordService::Records> Endless::Load() {
  if (_board && _board->HasNames) co_return _board;
  if (!IsUserPlayedInEndless()) co_return RecordCollection{};
  _platform.ReportScore(Board, static_cast<int64_t>(_stats.EndlessRecord()));
  const auto board = co_await _records.Load(Board);
  if (board) Remember(*(_board = board));
  co_return _board;
}

void Endless::Remember(const RecordCollection& board) {
  if (_board) _board = board;
  const LeaderboardRecord* player = board.Player();
  if (!player) return;
  const auto row = [](const LeaderboardRecord& record) {
    return LeaderboardData{.Rank = record.Rank, .Score = record.Score, .Name = record.Name};
  };
  _rows.Player = row(*player);
  if (board.HasNames) {
    _rows.Leader = row(board.Top.front());
    std::vector<LeaderboardData> others;
    for (const LeaderboardRecord& record : board.Top)
      if (!record.IsPlayer && record.Rank > 1) others.push_back(row(record));
    Filter(std::move(others));
  }
  _archive.Save(_rows);
  PlayerAndLeaderUpdated();
}

/// Updates the favourites. `others` are the riders on the board, without the leader and the player.
/// Favourites who are no longer on the board are replaced by random riders from it.
void Endless::Filter(std::vector<LeaderboardData> others) {
  auto& favorites = _rows.Favorites;
  const auto isAmong = [](const std::vector<LeaderboardData>& rows, const LeaderboardData& row) {
    return std::ranges::count(rows, row.Name, &LeaderboardData::Name) > 0;
  };
  std::erase_if(favorites, [&](const auto& row) { return !isAmong(others, row); });
  std::erase_if(others, [&](const auto& row) { return isAmong(favorites, row); });
  const auto pick = [](const auto& rows) {
    return rows.begin() + engine::random::Range(0, static_cast<int>(rows.size()));
  };
  while (static_cast<int>(favorites.size()) > _favoritesCount) favorites.erase(pick(favorites));
  while (static_cast<int>(favorites.size()) < _favoritesCount && !others.empty()) {
    const auto chosen = pick(others);
    favorites.push_back(*chosen);
    others.erase(chosen);
  }
}

}  // namespace classic
