// The leaderboard of the endless ride, with the player's best distance. The game picks a few riders
// from the board at random, the "favourites". Their bikes stand beside the road, each where the
// rider's best ride ended.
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

/// The saved row of a rider on the board.
struct LeaderboardData {
  RECORD(LeaderboardData);
  FIELD(int, Rank) = 0;   // place on the board, or 0 if the rider is not on it
  FIELD(int, Score) = 0;  // longest ride, m
  FIELD(std::string, Name);
};

/// The rows of the board when it was last loaded.
struct EndlessRows {
  static constexpr auto SavedAs = "EndlessRows";
  RECORD(EndlessRows);
  FIELD(LeaderboardData, Leader);
  FIELD(LeaderboardData, Player);
  /// The riders whose bikes stand beside the endless road. Their place and distance are from the
  /// day when they were chosen.
  FIELD(std::vector<LeaderboardData>, Favorites);
};

class Endless {
 public:
  Endless(Archive& archive, PlayerStats& stats, ISocialPlatform& platform,
          EndlessRecordService& records, game::legacy::FirebaseParameters& parameters);

  void AddScore(float metres, int bike);
  bool IsUserPlayedInEndless() const;
  /// Returns the bike of the player's best ride.
  int RecordBike() const;

  /// Loads the board. Returns none without a connection. Further calls return the same board until
  /// something on it changes.
  engine::Task<LoadedBoard> Load();
  /// Makes the next call of Load ask the server again. Called when the menu opens, because other
  /// players' scores may have changed.
  void ForgetBoard() { _board.reset(); }
  const EndlessRows& Rows() const { return _rows; }
  engine::Event<> PlayerAndLeaderUpdated;

  engine::Event<const LoadedBoard&>& NamesCame() { return _records.GroupUpdated; }

 private:
  void Remember(const LoadedBoard& board);
  void ChooseFavorites(const RecordCollection& board);

  Archive& _archive;
  PlayerStats& _stats;
  ISocialPlatform& _platform;
  EndlessRecordService& _records;
  const int _favoritesCount;
  EndlessRows _rows;
  LoadedBoard _board;
};

}  // namespace classic
