/*
 * Takes the player's points through a day: they are added and reported to the board, and once the
 * day is over, Settle loads the final board, pays by rank and begins the next one. The saved
 * progress holds the board, the waiting points and the unseen result, while the points themselves
 * live in PlayerStats. Methods that depend on the day first go through BeginTodayIfDue, so even
 * reading the score can start a new board.
 */
#include "classic/tourney/tourney.h"

#include <algorithm>

#include "classic/boards/social_platform.h"
#include "classic/boards/tourney_clock.h"
#include "classic/purse/archive.h"
#include "classic/purse/gifts.h"
#include "classic/purse/player_stats.h"
#include "engine/async/wait.h"
#include "engine/log.h"

namespace classic {

Tourney::Tourney(Archive& archive, PlayerStats& stats, ISocialPlatform& platform,
                 TourneyRecordService& records, Leagues& leagues, TourneyClock& clock,
                 UnlockedPatterns& colours)
    : _archive(archive),
      _stats(stats),
      _platform(platform),
      _records(records),
      _leagues(leagues),
      _clock(clock),
      _colours(colours) {
  _archive.TryLoad(_progress);
  // A damaged file can contain a league that does not exist.
  for (LeagueType* league : {&_progress.Result.League, &_progress.Result.NewLeague})
    if (engine::NameOf(*league).empty()) *league = PlayerLeague();
  _stats.NameChanged.Add(this, &Tourney::ForgetBoard);
  _records.GroupUpdated.Add(this, [this](const LoadedBoard& board) {
    // Replaces only a board that is still held, so an update does not bring back one that
    // ForgetBoard dropped.
    if (_board) _board = board;
  });
}

LeagueType Tourney::PlayerLeague() const {
  constexpr int Last = static_cast<int>(LeagueType::Bronze);
  // Without a saved league the player starts in Bronze, and a saved number outside 0 to 2 is moved
  // to the nearest league.
  return static_cast<LeagueType>(std::clamp(_archive.GetInt(LeagueKey, Last), 0, Last));
}

const RewardList& Tourney::RewardsOf(LeagueType league) const {
  return _leagues.Of(league).RewardsOf(Today());
}

bool Tourney::IsNew(const SkinReward& colour) const {
  return colour.IsSet() && !_colours.IsUnlocked(colour.CarID, colour.SkinID);
}

int Tourney::Today() const {
  return DayOf(_clock.Date());
}

double Tourney::SecondsLeft() const {
  return BeginOf(Today() + 1).SecondsSince(_clock.Date());
}

void Tourney::BeginTodayIfDue() {
  // An unsure clock may start the very first board, but never replaces an existing one.
  if (_progress.Board.IsSet() && _clock.IsUnsure()) return;
  const int today = Today();
  // With a board of day 100 and 250 points, day 101 leaves the board open for Settle. With 0
  // points there is nothing to pay, so day 101 begins at once.
  const bool isUnpaid = today > _progress.Board.Day && _stats.TotalScore() > 0;
  if (!_progress.Board.IsSet() || (today != _progress.Board.Day && !isUnpaid)) Begin();
}

/// Starts today's board. Points that were waiting for this day count on it.
void Tourney::Begin() {
  const auto together = _archive.SaveTogether();
  ForgetBoard();
  // The exchange empties the waiting points, so they count only once.
  _stats.AddScore(std::exchange(_progress.WaitingScore, 0));
  _progress.Board = BoardOf(PlayerLeague(), Today());
  _progress.SeenScore = 0;
  _archive.Save(_progress);
  _platform.BeginTourney(_progress.Board);
  if (_stats.TotalScore() > 0) _platform.ReportScore(_progress.Board, _stats.TotalScore());
}

bool Tourney::IsFinished() {
  BeginTodayIfDue();
  return Today() > _progress.Board.Day;
}

int Tourney::Score() {
  // Once the day is over, the old total belongs to the unpaid board, so only the waiting points
  // count as today's.
  return IsFinished() ? _progress.WaitingScore : _stats.TotalScore();
}

void Tourney::AddScore(int amount) {
  if (amount <= 0) return;
  if (IsFinished()) {
    _progress.WaitingScore += amount;
    _archive.Save(_progress);
    return;
  }
  ForgetBoard();
  _stats.AddScore(amount);
  _platform.ReportScore(_progress.Board, _stats.TotalScore());
}

int Tourney::TakeSeenScore() {
  // If 100 points were seen and there are now 150, this returns 100 and keeps 150.
  const int seen = std::exchange(_progress.SeenScore, _stats.TotalScore());
  if (seen != _progress.SeenScore) _archive.Save(_progress);
  return seen;
}

engine::Task<LoadedBoard> Tourney::Load() {
  BeginTodayIfDue();
  if (_stats.TotalScore() == 0) co_return std::make_shared<RecordCollection>();
  // A board without names is not reused but loaded again.
  if (_board && _board->HasNames) co_return _board;
  const BoardId board = _progress.Board;
  // Reports the points again, in case the saved boards were lost.
  _platform.ReportScore(board, _stats.TotalScore());
  // A failed load leaves the held board as it was, so a nameless one from before can still be
  // returned.
  if (auto records = co_await _records.Load(board)) _board = std::move(records);
  co_return _board;
}

engine::Task<bool> Tourney::Settle() {
  // An unseen result stops the next payment, which would overwrite it.
  if (!IsFinished() || Result()) co_return true;
  if (_clock.IsUnsure()) co_await engine::Until([this] { return !_clock.IsUnsure(); });
  // The day is checked again, because the date may have changed during the wait or another call
  // may have settled it.
  if (!IsFinished()) co_return true;
  const BoardId finished = _progress.Board;
  _platform.ReportScore(finished, _stats.TotalScore());
  const auto records = co_await _records.Load(finished);
  // Nothing has been changed yet, so a later call can simply try again.
  if (!records) co_return false;
  // Another call may have paid the reward while the board was loading.
  if (!IsFinished() || _progress.Board != finished) co_return true;

  const auto together = _archive.SaveTogether();
  // Pays nothing if the player is not on the board. The board leaves out players who have more
  // points than are possible in a day.
  if (const auto* player = records->Player()) Pay(player->Rank, finished.Day);
  _stats.ResetScore();
  // Must come last. Begin picks the board by the league that Pay has just set, saves the result
  // that Pay left in the progress, and reports the total, which must no longer hold the old day's
  // points.
  Begin();
  co_return true;
}

void Tourney::Pay(int rank, int day) {
  const League& league = _leagues.Of(PlayerLeague());
  const LeagueReward reward = league.RewardsOf(day).For(rank);
  const RankZone zone = _leagues.ZoneOf(rank);
  // A colour that the player already has is left out of the result; gems and tickets are still
  // paid.
  const SkinReward colour = IsNew(reward.Colour) ? reward.Colour : SkinReward{};
  _progress.Result = {.Rank = rank,
                      .League = league.Type,
                      .NewLeague = Leagues::After(league.Type, zone),
                      .Gems = reward.Gems,
                      .Tickets = reward.Tickets,
                      .Colour = colour};
  _archive.SetInt(LeagueKey, static_cast<int>(_progress.Result.NewLeague));
  _stats.AddCurrency(reward.Gems, Currency::Regular);
  _stats.AddCurrency(reward.Tickets, Currency::Gold);
  if (colour.IsSet()) _colours.Unlock(colour.CarID, colour.SkinID);
  engine::log::Info("Tourney: place {} in {}, {}", rank, engine::NameOf(league.Type),
                    engine::NameOf(zone));
}

void Tourney::ResultSeen() {
  _progress.Result = {};
  _archive.Save(_progress);
}

void Tourney::MoveTo(LeagueType league) {
  const auto together = _archive.SaveTogether();
  _archive.SetInt(LeagueKey, static_cast<int>(league));
  // The total is not reset, so Begin reports the points won so far to the new league's board.
  Begin();
}

}  // namespace classic
