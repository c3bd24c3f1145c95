// The player's data in the classic game: gems, tickets, name, gifts, stars and the best endless
// ride. Every change is saved at once.
//
// Players with fewer than ten tickets get the missing ones back after a while.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/async/event.h"
#include "engine/content/record.h"
#include "engine/device/clock.h"

namespace game {
class IDateProvider;
class PersistenceProgressService;
}  // namespace game

namespace classic {

class Archive;
struct Tickets_FB;

/// The currencies. Gems are `Regular`, tickets are `Gold`.
enum class Currency { Regular, Gold };

/// The player's stars from missions, and progress towards the next reward.
struct MissionBigRewardUserProgress {
  RECORD(MissionBigRewardUserProgress);
  FIELD(int, BigMissionLevel) = 0;     // index of the next reward
  FIELD(int, BigMissionProgress) = 0;  // number of stars collected for the next reward
};

/// A day on which the player opened the game.
struct RewardDay {
  RECORD(RewardDay);
  FIELD(int, Day) = 0;     // number of the day, counted from 1970
  FIELD(int, Series) = 0;  // on how many days in a row before this one the player opened the game
};

/// The saved purse and profile. Times are written by Date::Text.
struct PlayerStatsData {
  static constexpr auto SavedAs = "PlayerStatsData";
  RECORD(PlayerStatsData);
  FIELD(int, RegularCurrency) = 0;
  FIELD(int, GoldCurrency) = 0;
  FIELD(int, RewardSeries) = 0;  // number of days in a row with a reward before `LastRewardDay`
  FIELD(int, LastRewardDay) = 0;
  FIELD(std::vector<RewardDay>, RewardDays);  // the last visits, oldest first
  FIELD(std::string, PlayerNickName);
  FIELD(std::string, FreeTicketsDate);  // start of the wait for free tickets; "-" means no wait
  FIELD(int, TotalScore) = 0;           // points in today's tourney
  FIELD(int, DailySequence) = 1;        // which day of the bonus week today is, 1 to 7
  FIELD(int, DailyBonusDay) = 0;
  FIELD(std::vector<int>, BonusDays);  // days of the last visits, counted from 1970
  // Days of the bonus week, 1 to 7, on which the player missed the gift. A video still gives it.
  FIELD(std::vector<int>, DayMisseds);
  // The day of the bonus week, 1 to 7, whose gift the player can take today. Empty once it is
  // taken.
  FIELD(std::vector<int>, DayAvaliables);
  FIELD(classic::MissionBigRewardUserProgress, MissionBigRewardUserProgress);
  FIELD(float, EndlessRecord) = 0;  // longest endless ride, m
  FIELD(int, EndlessRecordCar) = 0;
  FIELD(bool, EndlessRecordSendedSuccessful) = false;
};

class PlayerStats {
 public:
  PlayerStats(Archive& archive, const Tickets_FB& tickets, game::IDateProvider& date,
              game::PersistenceProgressService& live);

  // --- purse

  int RegularCurrency() const { return _data.RegularCurrency; }
  int GoldCurrency() const { return _data.GoldCurrency; }
  int Balance(Currency currency) const;
  /// Changes the balance. Throws for a negative amount. RemoveCurrency also throws if the balance
  /// is too low, and then changes nothing.
  void AddCurrency(int amount, Currency currency);
  void RemoveCurrency(int cost, Currency currency);
  bool IsEnough(int cost, Currency currency) const;

  engine::Event<int, Currency> CurrencyChanged;  // sends the new balance
  engine::Event<int> TicketRemove;               // sends the number of tickets spent
  engine::Event<int> GemsSpent;

  /// Returns the seconds until the missing tickets are added. Returns none if the player has enough
  /// tickets.
  std::optional<double> SecondsToFreeTickets() const;
  /// Adds the missing tickets if the wait is over.
  void CheckFreeTickets();

  // --- profile

  /// Returns the player's name. Uses the name from the main game until the player chooses one here.
  std::string NickName() const;
  /// Changes the name. Removes spaces around it.
  void ChangeNickName(std::string_view newNickName);
  static std::string Trimmed(std::string_view name);
  engine::Event<> NameChanged;

  int TotalScore() const { return _data.TotalScore; }
  void AddScore(int amount);
  void ResetScore();

  float EndlessRecord() const { return _data.EndlessRecord; }
  int EndlessRecordCar() const { return _data.EndlessRecordCar; }
  void SetEndlessRecord(float metres, int car);

  const MissionBigRewardUserProgress& BigMission() const;
  /// Adds one star.
  void BigMissionAddProgress();
  /// Moves on to the next reward and removes the stars that the last reward cost.
  void BigMissionAddLevel(int starsTaken);
  engine::Event<> BigMissionUpdated;

  // --- daily gifts; daily_gifts.h has the rules

  /// Returns the data for DailyGifts, which is saved together with the purse. DailyGifts calls Save
  /// after its changes.
  PlayerStatsData& Gifts() { return _data; }
  void Save();

 private:
  int& BalanceOf(Currency currency);
  void BringIntoRange();
  /// Passes the player's name to the main game, which shows it during a run but does not save it.
  void TellLiveGame();
  bool IsShortOfTickets() const;
  void WatchTickets();

  Archive& _archive;
  const Tickets_FB& _tickets;
  game::IDateProvider& _date;
  game::PersistenceProgressService& _live;
  PlayerStatsData _data;
};

}  // namespace classic
