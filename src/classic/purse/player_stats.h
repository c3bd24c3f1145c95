// The classic game's purse and profile: gems, tickets, the player's name, his gifts, his stars, his
// best endless ride. Every change is saved at once.
//
// Tickets have a floor: whoever has fewer than ten gets them back after a while.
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

/// Gems and tickets.
enum class Currency { Regular, Gold };

/// The star track of the missions.
struct MissionBigRewardUserProgress {
  RECORD(MissionBigRewardUserProgress);
  FIELD(int, BigMissionLevel) = 0;     // which reward comes next
  FIELD(int, BigMissionProgress) = 0;  // stars towards it
};

/// A day on which he came, and how many there were in a row before it.
struct RewardDay {
  RECORD(RewardDay);
  FIELD(int, Day) = 0;  // since 1970
  FIELD(int, Series) = 0;
};

/// As it lies in the file. Times are Date::Text.
struct PlayerStatsData {
  static constexpr auto SavedAs = "PlayerStatsData";
  RECORD(PlayerStatsData);
  FIELD(int, RegularCurrency) = 0;
  FIELD(int, GoldCurrency) = 0;
  FIELD(int, RewardSeries) = 0;  // daily rewards in a row, after the first
  FIELD(int, LastRewardDay) = 0;
  FIELD(std::vector<RewardDay>, RewardDays);  // the last ones, whatever the clock said between them
  FIELD(std::string, PlayerNickName);
  FIELD(std::string, FreeTicketsDate);  // since when he waits for tickets; "-": he does not
  FIELD(int, TotalScore) = 0;           // in today's tourney
  FIELD(int, DailySequence) = 1;        // day of the daily bonus, from 1
  FIELD(int, DailyBonusDay) = 0;
  FIELD(std::vector<int>, BonusDays);  // as RewardDays
  FIELD(std::vector<int>, DayMisseds);
  FIELD(std::vector<int>, DayAvaliables);  // today's, until it is taken
  FIELD(MissionBigRewardUserProgress, MissionBigRewardUserProgress);
  FIELD(float, EndlessRecord) = 0;  // m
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
  /// These throw for a negative amount, and RemoveCurrency for more than there is; nothing changes
  /// then.
  void AddCurrency(int amount, Currency currency);
  void RemoveCurrency(int cost, Currency currency);
  bool IsEnough(int cost, Currency currency) const;

  engine::Event<int, Currency> CurrencyChanged;  // the new balance
  engine::Event<int> TicketRemove;               // so many were spent
  engine::Event<int> GemsSpent;

  /// Until the missing tickets come; none if there are enough.
  std::optional<double> SecondsToFreeTickets() const;
  /// Brings them if it is time.
  void CheckFreeTickets();

  // --- profile

  /// Until the player chooses another, the one he has in the live game.
  std::string NickName() const;
  /// Blanks around it do not count.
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
  /// One star more.
  void BigMissionAddProgress();
  /// The next reward comes; the stars that this one took are gone, the others stay.
  void BigMissionAddLevel(int starsTaken);
  engine::Event<> BigMissionUpdated;

  // --- daily gifts; daily_gifts.h has the rules

  /// For the rules alone, which call Save.
  PlayerStatsData& Gifts() { return _data; }
  void Save();

 private:
  int& BalanceOf(Currency currency);
  void BringIntoRange();
  /// The road shows the name that the live game knows. Nothing of that is kept.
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
