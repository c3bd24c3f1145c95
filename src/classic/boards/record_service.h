// A leaderboard as the player sees it, with the player among other riders.
//
//   const auto board = co_await _records.Load(id);
//   if (!board) …                                   // no connection
//   if (const auto* player = board->Player()) …     // none if the player is not on the board
//
//   GroupRecordService       keeps the same riders around the player while the board lasts
//   ├ TourneyRecordService
//   └ EndlessRecordService
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "classic/boards/leaderboard.h"
#include "engine/async/event.h"
#include "engine/async/task.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class ISocialPlatform;
class PlayerStats;

/// A rider on the board. Also saved in the settings.
struct LeaderboardRecord {
  static constexpr const char* NameWhileLoading = "Loading name...";
  RECORD(LeaderboardRecord);
  FIELD_AS(std::string, Name, "_name");
  FIELD_AS(std::string, ID, "_id");
  FIELD_AS(int, Score, "_score") = 0;
  FIELD_AS(int, Rank, "_rank") = 0;  // place on the board, from 1

  bool IsPlayer() const;
};

struct RecordCollection {
  std::vector<LeaderboardRecord> Top;  // all riders, the best first
  bool HasNames = true;                // false while the names still load

  /// Returns the player's row. Returns none if the player has no score, or a score above the
  /// cheater limit.
  const LeaderboardRecord* Player() const;
};

/// A board that has loaded, or null without a connection.
using LoadedBoard = std::shared_ptr<const RecordCollection>;

/// Makes a board with the player and two hundred invented riders, for testers.
LoadedBoard FakeBoard(const PlayerStats& player);

struct TourneyGroup {
  RECORD(TourneyGroup);
  FIELD(BoardId, Board);
  FIELD(bool, HasName) = false;  // true if all names have loaded
  FIELD(std::vector<LeaderboardRecord>, Records);
};

class GroupRecordService {
 public:
  struct Rules {
    std::string Key;    // key under which the group is saved in the settings
    int Size;           // number of riders in a new group on the leaderboard
    int Fewest;         // a group with this many riders or fewer is replaced
    int NewcomerLimit;  // riders with more points do not join a new group
    int CheaterLimit;   // riders with more points are cheaters and left out
  };

  GroupRecordService(engine::SettingsStore& settings, ISocialPlatform& platform,
                     const PlayerStats& stats, Rules rules);

  engine::Task<LoadedBoard> Load(BoardId board);
  /// Sent when the riders' names have loaded. The board itself loads earlier.
  engine::Event<const LoadedBoard&> GroupUpdated;

 private:
  using Scores = std::vector<ServerScore>;

  LoadedBoard Collect() const;
  void Draw(const BoardId& board, const Scores& scores);
  void Update(const Scores& scores);
  engine::Task<> PullNames();

  engine::SettingsStore& _settings;
  ISocialPlatform& _platform;
  const PlayerStats& _stats;
  const Rules _rules;
  TourneyGroup _group;
  bool _isPullingNames = false;
  // False once the service is destroyed. Tasks that finish later must check this first.
  std::shared_ptr<bool> _isAlive = std::make_shared<bool>(true);
};

class TourneyRecordService final : public GroupRecordService {
 public:
  TourneyRecordService(engine::SettingsStore& settings, ISocialPlatform& platform,
                       const PlayerStats& stats, game::legacy::FirebaseParameters& parameters);
};
class EndlessRecordService final : public GroupRecordService {
 public:
  EndlessRecordService(engine::SettingsStore& settings, ISocialPlatform& platform,
                       const PlayerStats& stats, game::legacy::FirebaseParameters& parameters);
};

}  // namespace classic
