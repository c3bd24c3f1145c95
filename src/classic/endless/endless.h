// The board of the endless ride: who rode how far. The player's best ride stands there, and some of
// the others are his favourites: their bikes mark on the road how far they came.
//
//   _endless.AddScore(metres, bike);            // after each endless ride
//   for (const auto& rider : _endless.Rows().Favorites) …
#pragma once
#include "classic/boards/record_service.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class Archive;

/// A place on the board, as it is remembered.
struct LeaderboardData {
  RECORD(LeaderboardData);
  FIELD(int, Rank) = 0;   // 0: nobody
  FIELD(int, Score) = 0;  // m
  FIELD(std::string, Name);
};

/// As the board was when it was last read.
struct EndlessRows {
  static constexpr auto SavedAs = "EndlessRows";
  RECORD(EndlessRows);
  FIELD(LeaderboardData, Leader);
  FIELD(LeaderboardData, Player);
  FIELD(std::vector<LeaderboardData>, Favorites);  // with the places and metres of their first day
};

class Endless {
 public:
  Endless(Archive& archive, PlayerStats& stats, ISocialPlatform& platform,
          EndlessRecordService& records, game::legacy::FirebaseParameters& parameters);

  void AddScore(float metres, int bike);
  bool IsUserPlayedInEndless() const;
  /// On which he came farthest.
  int RecordBike() const;

  /// None without a connection. It is asked for once, until something on it changes.
  engine::Task<IRecordService::Records> Load();
  /// Others ride on: as the menu opens, it may look otherwise.
  void ForgetBoard() { _board.reset(); }
  const EndlessRows& Rows() const { return _rows; }
  engine::Event<> PlayerAndLeaderUpdated;

  engine::Event<const RecordCollection&>& NamesCame() { return _records.GroupUpdated; }

 private:
  void Remember(const RecordCollection& board);
  void Filter(std::vector<LeaderboardData> others);

  Archive& _archive;
  PlayerStats& _stats;
  ISocialPlatform& _platform;
  EndlessRecordService& _records;
  const int _favoritesCount;
  EndlessRows _rows;
  IRecordService::Records _board;
};

}  // namespace classic
