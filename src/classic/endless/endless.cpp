/*
 * Keeps the player's endless record, a cached leaderboard and a small saved copy of its rows. A
 * new score drops the cache and reports the record. The next load fetches the board, then saves
 * the rows and tells listeners. The saved rows are read at construction, so they can be shown
 * before any board has loaded.
 */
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

LeaderboardData RowOf(const LeaderboardRecord& record) {
  return {.Rank = record.Rank, .Score = record.Score, .Name = record.Name};
}

}  // namespace

Endless::Endless(Archive& archive, PlayerStats& stats, ISocialPlatform& platform,
                 EndlessRecordService& records, game::legacy::FirebaseParameters& parameters)
    : _archive(archive),
      _stats(stats),
      _platform(platform),
      _records(records),
      _favoritesCount(parameters.Endless.FavoritesCount) {
  _archive.TryLoad(_rows);
  _records.GroupUpdated.Add(this, &Endless::Remember);
  // The cached board still holds the old name, so the next load must fetch a new one.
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
  // Reports the record, not this ride, in whole metres: after a ride of 900 m with a record of
  // 1234.9 m, it sends 1234.
  _platform.ReportScore(Board, static_cast<int64_t>(_stats.EndlessRecord()));
}

engine::Task<LoadedBoard> Endless::Load() {
  // A board whose names have not come yet is not reused, but fetched again.
  if (_board && _board->HasNames) co_return _board;
  // An empty board, unlike null, tells the caller that this is no connection failure.
  if (!IsUserPlayedInEndless()) co_return std::make_shared<RecordCollection>();
  _platform.ReportScore(Board, static_cast<int64_t>(_stats.EndlessRecord()));
  const auto board = co_await _records.Load(Board);
  // Sets the cache before Remember runs. If loading fails, the result is the board held before,
  // which may be null.
  if (board) Remember(_board = board);
  co_return _board;
}

void Endless::Remember(const LoadedBoard& board) {
  // Only replaces a board that is still held, so a late update cannot undo ForgetBoard.
  if (_board) _board = board;
  const LeaderboardRecord* player = board->Player();
  if (!player) return;
  _rows.Player = RowOf(*player);
  // Favourites are matched by name, so without names the old leader and favourites stay.
  if (board->HasNames) {
    _rows.Leader = RowOf(board->Top.front());
    ChooseFavorites(*board);
  }
  _archive.Save(_rows);
  PlayerAndLeaderUpdated();
}

/// Chooses the riders whose bikes stand beside the endless road, but never the leader or the
/// player. Replaces riders who are no longer on the leaderboard by random riders from it.
void Endless::ChooseFavorites(const RecordCollection& board) {
  std::vector<LeaderboardData> stay, others;
  for (const LeaderboardRecord& record : board.Top) {
    if (record.IsPlayer() || record.Rank == 1) continue;
    const auto known = std::ranges::find(_rows.Favorites, record.Name, &LeaderboardData::Name);
    if (known == _rows.Favorites.end())
      others.push_back(RowOf(record));
    else if (static_cast<int>(stay.size()) < _favoritesCount)
      stay.push_back(std::move(*known));
  }
  while (static_cast<int>(stay.size()) < _favoritesCount && !others.empty()) {
    const int chosen = engine::random::Range(0, static_cast<int>(others.size()));
    // Moves the chosen rider to the end, so that removing him leaves no gap and he cannot be drawn
    // twice. With four riders and 1 drawn, entries 1 and 3 swap and three riders remain.
    std::swap(others[static_cast<size_t>(chosen)], others.back());
    stay.push_back(std::move(others.back()));
    others.pop_back();
  }
  _rows.Favorites = std::move(stay);
}

}  // namespace classic
