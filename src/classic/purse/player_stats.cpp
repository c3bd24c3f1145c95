/*
 * Keeps the player's balances, free-ticket wait, name, score and mission progress in one record,
 * which is saved as a whole after a change. Methods change the record first, then save it, and
 * only then raise their events, so listeners find the new state already handed to the archive.
 * Each change of a balance also starts or ends the wait for free tickets.
 */
#include "classic/purse/player_stats.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "classic/purse/archive.h"
#include "classic/rules/tickets.h"
#include "core/date_providers.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace classic {

namespace {

// Must stay a text that Date::Parse rejects, because a valid date in FreeTicketsDate means that a
// wait is running.
constexpr const char* NotWaiting = "-";

void RefuseNegative(int amount) {
  if (amount < 0) throw std::out_of_range(fmt::format("a negative amount: {}", amount));
}

}  // namespace

PlayerStats::PlayerStats(Archive& archive, const Tickets_FB& tickets, game::IDateProvider& date,
                         game::PersistenceProgressService& live)
    : _archive(archive), _tickets(tickets), _date(date), _live(live) {
  if (!_archive.TryLoad(_data)) {
    // A new player gets exactly StartTickets, which is not too few, so no wait begins.
    _data.GoldCurrency = _tickets.StartTickets;
    Save();
  }
  // The range check comes before WatchTickets, which compares the corrected ticket balance.
  // Corrections made here reach the archive with the next Save.
  BringIntoRange();
  WatchTickets();
  if (_live.IsLoaded())
    TellLiveGame();
  else
    _live.Loaded.Add(this, &PlayerStats::TellLiveGame);
}

void PlayerStats::TellLiveGame() {
  if (!_data.PlayerNickName.empty()) _live.Player().Profile.Name = _data.PlayerNickName;
}

/// Corrects impossible values from a damaged file, such as a negative balance or an eighth day of
/// the week.
void PlayerStats::BringIntoRange() {
  constexpr int LatestDay = 1'000'000;  // latest valid day, counted from 1970
  for (int* count : {&_data.RegularCurrency, &_data.GoldCurrency, &_data.TotalScore,
                     &_data.MissionBigRewardUserProgress.BigMissionLevel,
                     &_data.MissionBigRewardUserProgress.BigMissionProgress, &_data.RewardSeries})
    *count = std::max(*count, 0);
  // The limit keeps the daily reward within an int: 500 + 100 * 1,000,000 gives 100,000,500 gems.
  _data.RewardSeries = std::min(_data.RewardSeries, LatestDay);
  for (int* day : {&_data.LastRewardDay, &_data.DailyBonusDay})
    *day = std::clamp(*day, 0, LatestDay);
  for (RewardDay& day : _data.RewardDays) day.Series = std::clamp(day.Series, 0, LatestDay);
  for (int& day : _data.BonusDays) day = std::clamp(day, 0, LatestDay);
  constexpr int Week = 7;
  // DailyGifts uses these days as positions in a list of seven, so a 0 or an 8 would make its
  // lookup throw.
  const auto isNoDay = [](int day) { return day < 1 || day > Week; };
  if (isNoDay(_data.DailySequence)) _data.DailySequence = 1;
  std::erase_if(_data.DayMisseds, isNoDay);
  std::erase_if(_data.DayAvaliables, isNoDay);
  _data.EndlessRecord = std::max(_data.EndlessRecord, 0.f);
}

void PlayerStats::Save() {
  _archive.Save(_data);
}

// --- purse

int& PlayerStats::BalanceOf(Currency currency) {
  return currency == Currency::Gold ? _data.GoldCurrency : _data.RegularCurrency;
}

int PlayerStats::Balance(Currency currency) const {
  return currency == Currency::Gold ? _data.GoldCurrency : _data.RegularCurrency;
}

void PlayerStats::AddCurrency(int amount, Currency currency) {
  RefuseNegative(amount);
  int& balance = BalanceOf(currency);
  // The sum is made in 64 bits and stops at INT_MAX, so a huge balance does not wrap round to a
  // negative one.
  balance = static_cast<int>(std::min<int64_t>(int64_t{balance} + amount, INT_MAX));
  // Runs before Save, so that the balance and the start of the wait are stored together.
  WatchTickets();
  Save();
  CurrencyChanged(balance, currency);
}

void PlayerStats::RemoveCurrency(int cost, Currency currency) {
  // A negative cost throws inside IsEnough and a cost above the balance throws here, both before
  // anything has changed.
  if (!IsEnough(cost, currency))
    throw std::logic_error(fmt::format("{} asked, {} there", cost, Balance(currency)));
  BalanceOf(currency) -= cost;
  WatchTickets();
  Save();
  (currency == Currency::Gold ? TicketRemove : GemsSpent)(cost);
  CurrencyChanged(Balance(currency), currency);
}

bool PlayerStats::IsEnough(int cost, Currency currency) const {
  RefuseNegative(cost);
  return Balance(currency) >= cost;
}

bool PlayerStats::IsShortOfTickets() const {
  return _data.GoldCurrency < _tickets.StartTickets;
}

/// Starts the wait for free tickets when the player has too few, and ends it when there are enough.
void PlayerStats::WatchTickets() {
  const bool isWaiting = engine::Date::Parse(_data.FreeTicketsDate).has_value();
  // A running wait keeps its start date while tickets are still short. With StartTickets 5, going
  // from 5 to 4 starts the wait, and going on to 3 does not restart it.
  if (isWaiting == IsShortOfTickets()) return;
  _data.FreeTicketsDate = isWaiting ? NotWaiting : _date.Date().Text();
}

std::optional<double> PlayerStats::SecondsToFreeTickets() const {
  const auto since = engine::Date::Parse(_data.FreeTicketsDate);
  if (!since) return std::nullopt;
  const double wait = 3600.0 * _tickets.HoursToStartCount;
  // The wait is never longer than its full length, even if the player has put the clock back.
  return std::clamp(wait - _date.Date().SecondsSince(*since), 0.0, wait);
}

void PlayerStats::CheckFreeTickets() {
  const auto since = engine::Date::Parse(_data.FreeTicketsDate);
  if (!since) return;
  // If the clock now shows a time before the start, the wait begins again from now. Otherwise it
  // would last until the clock had caught up with the old date as well.
  if (_date.Date() < *since) {
    _data.FreeTicketsDate = _date.Date().Text();
    Save();
  }
  // The clamp returns exactly 0 once the time is up, so comparing with == works. A player with 2
  // of 5 tickets gets 3, and AddCurrency then ends the wait.
  if (SecondsToFreeTickets() == 0)
    AddCurrency(_tickets.StartTickets - _data.GoldCurrency, Currency::Gold);
}

// --- profile

std::string PlayerStats::NickName() const {
  // The name set here comes first. The live profile's name is used only if none is set and that
  // profile is loaded.
  if (!_data.PlayerNickName.empty() || !_live.IsLoaded()) return _data.PlayerNickName;
  return _live.Player().Profile.Name;
}

std::string PlayerStats::Trimmed(std::string_view name) {
  constexpr const char* Blank = " \t\r\n";
  const size_t first = name.find_first_not_of(Blank);
  // A blank or empty name ends here, since substr would throw for npos.
  if (first == name.npos) return {};
  // For "  Ace " the first letter is at 2 and the last at 4, so 4 - 2 + 1 = 3 characters are kept.
  return std::string(name.substr(first, name.find_last_not_of(Blank) - first + 1));
}

void PlayerStats::ChangeNickName(std::string_view newNickName) {
  _data.PlayerNickName = Trimmed(newNickName);
  Save();
  // If the live data is not loaded yet, the handler added in the constructor passes the name on
  // later.
  if (_live.IsLoaded()) TellLiveGame();
  NameChanged();
}

void PlayerStats::AddScore(int amount) {
  _data.TotalScore += amount;
  Save();
}

void PlayerStats::ResetScore() {
  _data.TotalScore = 0;
  Save();
}

void PlayerStats::SetEndlessRecord(float metres, int car) {
  _data.EndlessRecord = metres;
  _data.EndlessRecordCar = car;
  Save();
}

const MissionBigRewardUserProgress& PlayerStats::BigMission() const {
  return _data.MissionBigRewardUserProgress;
}

void PlayerStats::BigMissionAddProgress() {
  ++_data.MissionBigRewardUserProgress.BigMissionProgress;
  Save();
  BigMissionUpdated();
}

void PlayerStats::BigMissionAddLevel(int starsTaken) {
  auto& stars = _data.MissionBigRewardUserProgress;
  // Stars beyond the price carry over to the next level: 5 stars with 3 taken leave 2.
  stars.BigMissionProgress = std::max(stars.BigMissionProgress - starsTaken, 0);
  ++stars.BigMissionLevel;
  Save();
  BigMissionUpdated();
}

}  // namespace classic
