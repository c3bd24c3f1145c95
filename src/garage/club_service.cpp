/*
 * Works out which clubs are open from the player's single total of club points, and gives bikes a
 * place in one order of upgrade prices. No club stores its own state: the total is compared with
 * the summed costs of the clubs in list order, so reordering that list changes what is unlocked.
 * Club bikes are found by searching the clubs' lists, while bikes from levels get a calculated
 * place. AddClubPoints is the one function here that changes the player's data.
 */
#include "garage/club_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "data/static_data.h"
#include "money/price_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

namespace {

std::logic_error Refusal(MotoTypeId moto, const char* why) {
  return std::logic_error(fmt::format("{} {}", engine::NameOf(moto), why));
}

}  // namespace

std::string ClubProgression::ToString() const {
  return fmt::format("{0}: {1}, {2}: {3}", "CurrentPoints", CurrentPoints, "PointsToUnlock",
                     PointsToUnlock);
}

// --- the order of clubs

int ClubService::GetClubSerial(ClubTypeId club) const {
  const auto& clubs = _staticData.AllClubs();
  const auto found = std::ranges::find(clubs, club, &ClubConfig::TypeId);
  return found == clubs.end() ? -1 : static_cast<int>(found - clubs.begin());
}

const ClubConfig& ClubService::GetClub(int serial) const {
  const auto& clubs = _staticData.AllClubs();
  if (serial < 0 || serial >= static_cast<int>(clubs.size()))
    throw std::out_of_range(
        fmt::format("ClubsStaticData: there is no club {}; there are {}", serial, clubs.size()));
  return clubs[static_cast<size_t>(serial)];
}

const ClubConfig& ClubService::GetClub(ClubTypeId club) const {
  const int serial = GetClubSerial(club);
  if (serial < 0)
    throw std::out_of_range(
        fmt::format("ClubsStaticData: there is no club {}", engine::NameOf(club)));
  return GetClub(serial);
}

// --- unlocking clubs

int ClubService::SumOfPoints(int clubsBefore) const {
  int sum = 0;
  for (int i = 0; i < clubsBefore; ++i) sum += GetClub(i).PointsToUnlock;
  return sum;
}

// Takes the costs of the earlier clubs off the total and clamps the rest. If three clubs cost 10,
// 20 and 30 and the player has 25 points, they show 10 of 10, 15 of 20 and 0 of 30. An unknown
// club throws in GetClub, before its serial of -1 can reach the sum.
ClubProgression ClubService::GetClubProgression(ClubTypeId club) const {
  const int target = GetClub(club).PointsToUnlock;
  const int points = _progress.Player().Progress.ClubPoints - SumOfPoints(GetClubSerial(club));
  return {std::clamp(points, 0, target), target};
}

bool ClubService::IsClubUnlocked(ClubTypeId club) const {
  return GetClubProgression(club).IsComplete();
}

void ClubService::AddClubPoints(int amount) {
  _progress.Player().Progress.ClubPoints += amount;
}

// Adds up costs until the sum exceeds the player's points. A total equal to the sum counts as
// unlocked, as in IsComplete: with costs 10 and 20, a player with 10 points gets the second club.
// Returns null if all clubs are open.
const ClubConfig* ClubService::FirstLocked() const {
  int needed = 0;
  for (const auto& club : _staticData.AllClubs()) {
    needed += club.PointsToUnlock;
    if (_progress.Player().Progress.ClubPoints < needed) return &club;
  }
  return nullptr;
}

bool ClubService::HasNextClub() const {
  return FirstLocked() != nullptr;
}

ClubTypeId ClubService::GetNextClub() const {
  const auto* club = FirstLocked();
  if (!club) throw std::logic_error("the next club was asked for, but all are unlocked");
  return club->TypeId;
}

// --- the bikes of clubs

bool ClubService::HasClubFor(MotoTypeId moto) const {
  return std::ranges::any_of(_staticData.AllClubs(),
                             [&](auto& club) { return std::ranges::count(club.Motos, moto) > 0; });
}

ClubTypeId ClubService::GetClub(MotoTypeId moto) const {
  return GetClub(PlaceInClub(moto).club).TypeId;
}

ClubService::Place ClubService::PlaceInClub(MotoTypeId moto) const {
  std::optional<Place> place;
  const auto& clubs = _staticData.AllClubs();
  // The search goes on after a match, because a bike listed by two clubs would have two places and
  // so no definite price. Such a bike is refused.
  for (size_t i = 0; i < clubs.size(); ++i) {
    const auto found = std::ranges::find(clubs[i].Motos, moto);
    if (found == clubs[i].Motos.end()) continue;
    if (place) throw Refusal(moto, "is a moto of several clubs");
    place = {static_cast<int>(i), static_cast<int>(found - clubs[i].Motos.begin())};
  }
  if (!place) throw Refusal(moto, "is not club moto");
  return *place;
}

bool ClubService::IsAdsOnlyMoto(MotoTypeId moto) const {
  return PlaceInClub(moto).index == AdsOnlyIndex;
}

int ClubService::GetAdsCountForAdsOnlyMoto(MotoTypeId moto) const {
  if (!IsAdsOnlyMoto(moto)) throw Refusal(moto, "is not ads moto");
  return AdsForMoto;
}

Price ClubService::GetPriceFor(MotoTypeId moto) const {
  const Place place = PlaceInClub(moto);
  // Indexes 0 and 1 have a coin price. Index 2 is refused here, and a higher one throws below,
  // where index 3 is reported as bike 4.
  if (place.index == AdsOnlyIndex) throw Refusal(moto, "is only ads moto");
  const auto& prices = _staticData.PriceForClub(place.club);
  if (place.index > AdsOnlyIndex)
    throw std::out_of_range(
        fmt::format("ClubMotoPrices: {} is bike {} of its club; two have a price",
                    engine::NameOf(moto), place.index + 1));
  return {CurrencyTypeId::Money, place.index == 0 ? prices.First : prices.Second};
}

std::vector<MotoTypeId> ClubService::GetAllMotos() const {
  std::vector<MotoTypeId> motos;
  for (const auto& club : _staticData.AllClubs())
    for (const MotoTypeId moto : club.Motos) motos.push_back(moto);
  return motos;
}

// --- bikes that levels give

/// Upgrades of bikes that levels give are priced as if these bikes belonged to clubs: one to each
/// of the first two clubs, two to each later club. Returns the club and the position there for the
/// bike with this number, counted from 1.
ClubService::Place ClubService::PlaceOfProgression(int serial) {
  // Indexes 3 and 4 come after the club's own bikes at 0 to 2. Serial 2 goes to {1, 4}, 3 to {2,
  // 3}, 4 to {2, 4} and 5 to {3, 3}. The formula would put serial 1 in club 1, so it needs its own
  // case.
  if (serial == 1) return {0, 3};
  return {(serial - 1) / 2 + 1, 4 - serial % 2};
}

ClubService::Place ClubService::PlaceOf(MotoTypeId moto) const {
  if (HasClubFor(moto)) return PlaceInClub(moto);
  const int serial = _prices.GetSerial(moto);
  if (serial == 0) throw Refusal(moto, "is not club moto and is not progression moto");
  const Place place = PlaceOfProgression(serial);
  GetClub(place.club);  // throws if there is no such club
  return place;
}

const MotoFakeValues& ClubService::LimitsOf(MotoTypeId moto) const {
  PlaceOf(moto);  // throws if the bike cannot be upgraded
  return _staticData.ForCar(moto).FakeValuesUpgradeLimit;
}
int ClubService::GetSpeedUpgradeCount(MotoTypeId moto) const {
  return LimitsOf(moto).Speed;
}
int ClubService::GetPowerUpgradeCount(MotoTypeId moto) const {
  return LimitsOf(moto).Power;
}
int ClubService::GetNitroUpgradeCount(MotoTypeId moto) const {
  return LimitsOf(moto).Nitro;
}

// Counts the bikes whose place comes before this one. Unlike PlaceOf, it does not check that a
// level bike's club exists, so such a bike has a position even past the last club.
int ClubService::GetGlobalSerial(MotoTypeId moto) const {
  const bool isOfClub = HasClubFor(moto);
  const int serial = _prices.GetSerial(moto);
  if (!isOfClub && serial == 0) return -1;
  const Place own = isOfClub ? PlaceInClub(moto) : PlaceOfProgression(serial);
  const auto isBefore = [&](Place place) {
    return place.club < own.club || (place.club == own.club && place.index < own.index);
  };
  int before = 0;
  int club = 0;
  for (const ClubConfig& config : _staticData.AllClubs()) {
    for (int index = 0; index < std::ssize(config.Motos); ++index)
      before += isBefore({club, index});
    ++club;
  }
  const auto& presets = _staticData.GetMotoProgressStaticData().MotoProgressPresets;
  // Both kinds of bikes share one order, so both are counted whatever kind this bike is. With
  // three bikes in each club, serial 2 at {1, 4} comes after six club bikes and serial 1, which
  // makes its position 7.
  for (int other = 1; other <= std::ssize(presets); ++other)
    before += isBefore(PlaceOfProgression(other));
  return before;
}

}  // namespace game
