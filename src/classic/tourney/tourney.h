// The daily tourney. What the player wins today counts on today's board of his league. After
// midnight (UTC) his place there pays him and moves him up or down, and a new day begins.
//
//   tourney.AddScore(50);                       // after a won race
//   if (tourney.IsFinished()) co_await tourney.Settle();
//   if (const auto* result = tourney.Result()) … tourney.ResultSeen();
//
// The finished day waits until its board can be read, for weeks if need be; what is won meanwhile
// counts for the next one. The result is paid before anybody sees it, and once.
#pragma once
#include <optional>

#include "classic/boards/record_service.h"
#include "classic/tourney/leagues.h"

namespace classic {

class Archive;
class TourneyClock;
class UnlockedPatterns;

struct TourneyResult {
  RECORD(TourneyResult);
  FIELD(int, Rank) = 0;  // 0: there is none
  FIELD(LeagueType, League) = LeagueType::Bronze;
  FIELD(LeagueType, NewLeague) = LeagueType::Bronze;
  FIELD(int, Gems) = 0;
  FIELD(int, Tickets) = 0;
  FIELD(SkinReward, Colour);
};

struct TourneyProgress {
  static constexpr auto SavedAs = "TourneyProgress";
  RECORD(TourneyProgress);
  FIELD_AS(BoardId, Board, "_tourneyID");  // the one he rides on, or did when he was last here
  FIELD(int, WaitingScore) = 0;            // won after the end of that day
  FIELD(int, SeenScore) = 0;               // when he last looked at that board
  FIELD(TourneyResult, Result);            // paid, and not seen yet
};

class Tourney {
 public:
  static constexpr const char* LeagueKey = "PlayerLeague";

  Tourney(Archive& archive, PlayerStats& stats, ISocialPlatform& platform,
          TourneyRecordService& records, Leagues& leagues, TourneyClock& clock,
          UnlockedPatterns& colours);

  LeagueType PlayerLeague() const;
  /// What a league pays for the day that he rides now.
  const RewardList& RewardsOf(LeagueType league) const;
  /// It can be won, and he does not have it.
  bool IsNew(const SkinReward& colour) const;
  /// The player's points on the board of today.
  int Score();
  void AddScore(int amount);
  /// The points that he saw last; from now on he knows those of today.
  int LookAtScore();
  double SecondsLeft() const;

  /// Today's board of his league; none without a connection. Before his first points there is
  /// nobody on it. It is asked for once, until something on it changes.
  engine::Task<IRecordService::Records> Load();
  /// Others ride on: as the menu opens, it may look otherwise.
  void ForgetBoard() { _board.reset(); }
  engine::Event<const RecordCollection&>& NamesCame() { return _records.GroupUpdated; }

  /// The day he rode on is over, and he has points on it.
  bool IsFinished();
  /// Reads his place, pays it and begins the new day. False: there was no connection.
  engine::Task<bool> Settle();
  /// Of the last finished day, until it was seen.
  const TourneyResult* Result() const {
    return _progress.Result.Rank ? &_progress.Result : nullptr;
  }
  void ResultSeen();

  /// Begins today's tourney there, with the points so far.
  void MoveTo(LeagueType league);

 private:
  int Today() const;
  /// Nobody has to be paid for the day that is over, or the clock had been ahead: today's begins.
  void KeepUp();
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
  IRecordService::Records _board;
};

}  // namespace classic
