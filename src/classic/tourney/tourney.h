// The daily tourney. Points from races count on today's board of the player's league. The day ends
// at midnight UTC. The player's place then brings a reward and decides the next league.
//
//   tourney.AddScore(50);                       // after a won race
//   if (tourney.IsFinished()) co_await tourney.Settle();
//   if (const auto* result = tourney.Result()) … tourney.ResultSeen();
//
// A finished day stays open until its board can be loaded, even for weeks, and until the player has
// seen the result of the day before. Points won in the meantime count for the next day. The result
// is paid once, before the player sees it.
#pragma once

#include "classic/boards/record_service.h"
#include "classic/tourney/leagues.h"

namespace classic {

class Archive;
class TourneyClock;
class UnlockedPatterns;

struct TourneyResult {
  RECORD(TourneyResult);
  FIELD(int, Rank) = 0;  // the player's place, or 0 without a result
  FIELD(LeagueType, League) = LeagueType::Bronze;
  FIELD(LeagueType, NewLeague) = LeagueType::Bronze;
  FIELD(int, Gems) = 0;
  FIELD(int, Tickets) = 0;
  FIELD(SkinReward, Colour);
};

struct TourneyProgress {
  static constexpr auto SavedAs = "TourneyProgress";
  RECORD(TourneyProgress);
  // The player's board: today's, or an older one whose reward is not paid yet.
  FIELD_AS(BoardId, Board, "_tourneyID");
  FIELD(int, WaitingScore) = 0;  // points won after the day of `Board` had ended
  FIELD(int, SeenScore) = 0;     // points when the player last saw the board
  // The last result. Its reward is paid, but the player has not seen it yet.
  FIELD(TourneyResult, Result);
};

class Tourney {
 public:
  static constexpr const char* LeagueKey = "PlayerLeague";

  Tourney(Archive& archive, PlayerStats& stats, ISocialPlatform& platform,
          TourneyRecordService& records, Leagues& leagues, TourneyClock& clock,
          UnlockedPatterns& colours);

  LeagueType PlayerLeague() const;
  /// Returns today's rewards of a league.
  const RewardList& RewardsOf(LeagueType league) const;
  /// True if the reward has a colour that the player does not have.
  bool IsNew(const SkinReward& colour) const;
  /// Returns the player's points in today's tourney.
  int Score();
  void AddScore(int amount);
  /// Returns the points that the player saw last. Then marks the current points as seen.
  int TakeSeenScore();
  double SecondsLeft() const;

  /// Loads today's board of the player's league. Returns none without a connection, and an empty
  /// board before the first points. Further calls return the same board until something on it
  /// changes.
  engine::Task<LoadedBoard> Load();
  /// Makes the next call of Load ask the server again. Called when the menu opens, because other
  /// players' scores may have changed.
  void ForgetBoard() { _board.reset(); }
  engine::Event<const LoadedBoard&>& NamesCame() { return _records.GroupUpdated; }

  /// True if a day is over and its reward is not paid yet. Then call Settle.
  bool IsFinished();
  /// Loads the final board, pays the player and starts the new day. Does nothing while the player
  /// has not seen the last result. Returns false without a connection.
  engine::Task<bool> Settle();
  /// Returns the result of the last finished day. Returns none once the player has seen it.
  const TourneyResult* Result() const {
    return _progress.Result.Rank ? &_progress.Result : nullptr;
  }
  void ResultSeen();

  /// Moves the player to today's board of this league, with the points won so far.
  void MoveTo(LeagueType league);

 private:
  int Today() const;
  /// Starts today's board, unless the player still has to get the reward for an older one.
  void BeginTodayIfDue();
  void Pay(int rank, int day);
  void Begin();

  Archive& _archive;
  PlayerStats& _stats;
  ISocialPlatform& _platform;
  TourneyRecordService& _records;
  const Leagues& _leagues;
  TourneyClock& _clock;
  UnlockedPatterns& _colours;
  TourneyProgress _progress;
  LoadedBoard _board;
};

}  // namespace classic
